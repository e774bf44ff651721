// The package brings no types; this is what we use of it.
declare module 'web-push' {
  import type { Agent } from 'node:https';

  interface Subscription {
    endpoint: string;
    keys: { p256dh: string; auth: string };
  }

  interface Options {
    vapidDetails: { subject: string; publicKey: string; privateKey: string };
    agent: Agent;
    /** Milliseconds. */
    timeout: number;
    /** Seconds for which the service keeps the notice of a device that is off. */
    TTL: number;
    urgency: 'very-low' | 'low' | 'normal' | 'high';
  }

  /** Rejects with the service's `statusCode` where it refuses. */
  export function sendNotification(to: Subscription, text: string, options: Options): Promise<void>;
}

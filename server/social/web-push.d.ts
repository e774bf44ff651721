// The package has no type definitions; these cover the parts that we use.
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
    /** How many seconds the push service keeps a notification for a device that is offline. */
    TTL: number;
    urgency: 'very-low' | 'low' | 'normal' | 'high';
  }

  /** Creates a key pair, encoded as base64url. */
  export function generateVAPIDKeys(): { publicKey: string; privateKey: string };

  /**
   * If the push service refuses the notification, rejects with an error that contains its
   * `statusCode`.
   */
  export function sendNotification(to: Subscription, text: string, options: Options): Promise<void>;
}

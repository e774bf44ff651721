import { scope } from '../../base/scope.ts';
import type { ChatLine } from '../../shell/social/chat.ts';
import { type Mouth, say } from './bubble.ts';
import type { Answer } from './connection.ts';
import type { Emitter } from './emitter.ts';

interface ChatEvents {
  chat: ChatLine;
  chatHistory: ChatLine[];
}

interface ChatOptions {
  stage: HTMLElement;
  net: Pick<Emitter<ChatEvents>, 'on'> & { chat(text: string): Promise<Answer> };
  /** The stage point of this player's seat; nothing for onlookers. */
  bubbleAt(pid: unknown): Mouth | undefined;
}

/** The table's chat, on pages that carry the social layer. */
export function joinChat({ stage, net, bubbleAt }: ChatOptions): void {
  const chat = scope.SocialUI?.chat({
    host: stage,
    send: text => net.chat(text),
    onBubble(pid, text) {
      const point = bubbleAt(pid);
      if (point) say(text, point, stage);
    },
  });
  if (!chat) return;
  net.on('chat', line => chat.add(line));
  net.on('chatHistory', lines => chat.history(lines));
}

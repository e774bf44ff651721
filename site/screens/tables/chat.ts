import { scope } from '../../base/scope.ts';
import type { ChatMessage } from '../../shell/social/chat.ts';
import { type BubbleTarget, showBubble } from './bubble.ts';
import type { Answer } from './connection.ts';
import type { Emitter } from './emitter.ts';

interface ChatEvents {
  chat: ChatMessage;
  chatHistory: ChatMessage[];
}

interface ChatOptions {
  stage: HTMLElement;
  net: Pick<Emitter<ChatEvents>, 'on'> & { chat(text: string): Promise<Answer> };
  /** Returns where the speech bubble of this player points to; undefined for spectators. */
  bubbleAt(pid: unknown): BubbleTarget | undefined;
}

/** Connects the table's chat with the chat window, on pages that have one. */
export function joinChat({ stage, net, bubbleAt }: ChatOptions): void {
  const chat = scope.SocialUI?.chat({
    host: stage,
    send: text => net.chat(text),
    onBubble(pid, text) {
      const point = bubbleAt(pid);
      if (point) showBubble(text, point, stage);
    },
  });
  if (!chat) return;
  net.on('chat', message => chat.add(message));
  net.on('chatHistory', messages => chat.history(messages));
}

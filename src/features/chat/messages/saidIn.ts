import type { ChatUserEntry } from '@/contracts/chat/entries';
import type { Message } from '@/data/offline/outbox';

/** A message on its way, in the words of the history. */
export function saidIn(
  message: Message,
): Pick<ChatUserEntry, 'inputType' | 'text' | 'durationSec'> {
  if (message.kind === 'text') return { inputType: 'text', text: message.text };
  const { payload } = message;
  return { inputType: payload.kind, text: payload.text ?? '', durationSec: payload.durationSec };
}

import type { ChatUserEntry } from '@/contracts/chat/entries';
import type { Message } from '@/data/offline/outbox';

/** A message that is being sent, in the format of the history. */
export function saidIn(
  message: Message,
): Pick<ChatUserEntry, 'inputType' | 'text' | 'durationSec'> {
  if (message.kind === 'text') return { inputType: 'text', text: message.text };
  const { payload } = message;
  return { inputType: payload.kind, text: payload.text ?? '', durationSec: payload.durationSec };
}

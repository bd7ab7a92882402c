import type { AssistantButtonAction } from '@/contracts/chat/messages';
import type { Service } from '../store/service';
import { putEntry } from './chatBook';

/**
 * Closes a question to all adults as soon as one of them has answered it, in the chat or in the
 * app, and adds the outcome to it.
 */
export function closeDecided(
  service: Service,
  familyId: string,
  isAbout: (action: AssistantButtonAction) => boolean,
  outcome: string,
) {
  for (const row of service.store.chat.ofFamily(familyId)) {
    const { entry } = row;
    if (entry.kind !== 'assistant' || entry.type !== 'assistant_message') continue;
    const { blocks, buttons } = entry.payload;
    if (!buttons.some(({ action, used }) => !used && isAbout(action))) continue;
    const payload = {
      ...entry.payload,
      blocks: [...blocks, { type: 'text' as const, text: outcome }],
      buttons: buttons.map((button) => ({ ...button, used: true })),
    };
    putEntry(service, { ...row, entry: { ...entry, payload, status: 'DONE' } });
  }
}

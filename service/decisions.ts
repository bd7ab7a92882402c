import type { AssistantButtonAction } from '@/contracts/chat/messages';
import { putEntry } from './chatBook';
import type { Service } from './service';

/**
 * Every adult was asked, and one has answered, in the chat or in the app: the question closes for
 * all of them, and says how it ended.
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

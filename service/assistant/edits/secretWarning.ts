import type { EditOfferPayload } from '@/contracts/chat/editOffers';
import type { Service } from '../../store/service';
import type { Heard } from '../words/heard';

/**
 * What to say first if «Отмени поездку, детям не говори» can't be kept from the children, because
 * they have the trip in their calendars, too. Then nothing is changed before the member agrees.
 */
export function secretWarning(
  { store }: Service,
  { isSecret, family }: Heard,
  { candidates, bulk, changes }: EditOfferPayload,
): string | undefined {
  const shared = (bulk?.items ?? candidates).find(({ eventId: id }) => {
    const row = store.events.get(id) ?? store.purchases.get(id) ?? store.notes.get(id);
    // Others have seen what is deleted by now.
    return row?.visibility !== 'PRIVATE';
  });
  if (!isSecret || !shared || family.length < 2) return undefined;
  const warning = `«${shared.title}» видят и другие, так что втайне не получится.`;
  return changes?.descriptionAppend
    ? `${warning} Если это только для тебя, начни со слов «Заметка только для меня».`
    : warning;
}

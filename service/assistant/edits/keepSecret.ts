/*
 * Holds back a whole edit, bulk ones included, if at least one of its records is visible to the
 * family. A null result means that there is no objection.
 */
import type { EditOfferPayload } from '@/contracts/chat/editOffers';
import type { Service } from '../../store/service';
import type { Heard } from '../words/heard';
import { type Reply, sayText } from '../words/reply';

/**
 * Refuses «Отмени поездку, детям не говори» if the children have the trip in their calendars, too.
 */
export function keepSecret(
  { store }: Service,
  { isSecret, messageId }: Heard,
  { candidates, bulk, changes }: EditOfferPayload,
): Reply | null {
  // A bulk edit is judged by its items, not its candidates. Ids that are no longer in the store
  // are passed over.
  const shared = (bulk?.items ?? candidates)
    .flatMap(({ eventId }) => store.events.get(eventId) ?? [])
    .find(({ visibility }) => visibility === 'FAMILY');
  if (!isSecret || !shared) return null;
  const said = [
    `«${shared.title}» видят и другие, поэтому ничего не меняю.`,
    'Если им можно знать, повтори без слов о секрете.',
    changes?.descriptionAppend ? 'А для себя начни со слов «Заметка только для меня».' : [],
  ];
  return { ...sayText(messageId, said.flat().join(' ')), memo: { refused: shared.title } };
}

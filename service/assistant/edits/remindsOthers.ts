import type { EditOfferPayload } from '@/contracts/chat/editOffers';
import { joinAnd } from '@/contracts/rules/joinAnd';
import { pluralRu } from '@/contracts/rules/plural';
import { isReminded } from '../../records/reminders';
import type { Service } from '../../store/service';
import type { Heard } from '../words/heard';
import { type Reply, sayText } from '../words/reply';

/**
 * «Напомни за час до спектакля», said by somebody who doesn't go there: «Напомню» would be a promise
 * that isn't kept, and the others' reminders would change.
 */
export function remindsOthers(
  service: Service,
  { me, family, messageId }: Heard,
  { newOffsetsMin, candidates }: EditOfferPayload,
): Reply | null {
  const rows = candidates.flatMap(({ eventId }) => service.store.events.get(eventId) ?? []);
  const [row] = rows;
  if (!row || !newOffsetsMin?.length || rows.some((one) => isReminded(service, me, one)))
    return null;
  const names = family
    .filter((one) => isReminded(service, one, row))
    .map(({ profile }) => profile.displayName);
  const get = pluralRu(names.length, 'получит', 'получат', 'получат');
  const text = `Напоминание про «${row.title}» ${get} ${joinAnd(names)}.`;
  return sayText(messageId, `${text} Добавь в запись и себя — напомню и тебе.`);
}

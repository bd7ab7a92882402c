/*
 * Sums up a card as the title of its first record and a few short details. They are pushed in
 * reading order: kind, then time, then either the auto-save note or the number of further records.
 */
import type { CardPayload, CardRecord } from '@/contracts/chat/cards';
import { formatNewDay, formatTime } from '@/contracts/rules/formats';
import { isAutoSaved } from '@/contracts/rules/isAutoSaved';
import { zoneToTell } from '@/contracts/rules/timezone';
import type { Instant } from '@/contracts/rules/zonedTime';
import { nearDayWord } from '../nearDay';
import { wallOfInstant } from '../wallDate';
import { undatedLabel } from './whenText';

const RECORD_LABEL = { EVENT: 'Событие', TASK: 'Задача', NOTE: 'Заметка', TRASH: 'Запись' };

type Short = { title: string; details: string[] };

/** «Плавание»: «Событие», «завтра, 18:30», «и ещё 2». For where the card itself can't be seen. */
export function cardInShort(card: CardPayload, now: Instant, here: string): Short {
  const { records, timezone } = card;
  // The cast relies on a card having at least one record: with an empty list, reading
  // `first.recordType` would throw.
  const [first, ...others] = records as [CardRecord, ...CardRecord[]];
  const details = [RECORD_LABEL[first.recordType]];
  // A note needs no day.
  if (first.startsAt || first.recordType !== 'NOTE') {
    const zone = zoneToTell(first.hasExplicitTime, timezone, here);
    details.push(relativeWhen(first, zone, now, here));
  }
  // An auto-saved card drops the count, so two saved records read «уже записал», not «и ещё 1».
  if (isAutoSaved(card)) details.push('уже записал');
  else if (others.length > 0) details.push(`и ещё ${others.length}`);
  return { title: first.title, details };
}

/** «сегодня», «завтра, 18:30», «пт, 3 апр.», «вт, 5 янв. 2027», «без срока» */
function relativeWhen(
  { recordType, startsAt, hasExplicitTime }: CardRecord,
  timeZone: string,
  now: Instant,
  here: string,
): string {
  if (!startsAt) return undatedLabel(recordType);
  // Today is the phone's date, while the start is dated in the zone it is told in. At 20:30 UTC on
  // 5 March it is already the 6th in Vladivostok, so an all-day record for the 6th reads «сегодня»
  // there.
  const today = wallOfInstant(now, { timeZone: here });
  const near = nearDayWord(wallOfInstant(startsAt, { timeZone }), today, ['today', 'tomorrow']);
  const day = near ?? formatNewDay(startsAt, timeZone, now);
  return hasExplicitTime ? `${day}, ${formatTime(startsAt, timeZone)}` : day;
}

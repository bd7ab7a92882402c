/*
 * Builds the Russian texts of a proposal card, both open and decided. The functions read no clock
 * or store: the current moment and the zones come in as arguments, so a text can be repeated
 * exactly in tests. Visible and spoken texts share helpers such as `recordWhenParts` and
 * `changesText`, which keeps what is read out in line with what is shown.
 */
import type { CardChangedKey, CardPayload, CardRecord } from '@/contracts/chat/cards';
import type { CardResolution } from '@/contracts/chat/entries';
import { pluralRu } from '@/contracts/rules/plural';
import { formatReminderOffsets, type ReminderMoment } from '@/contracts/rules/reminderWording';
import { repeatPhrase } from '@/contracts/rules/repeats';
import type { Instant } from '@/contracts/rules/zonedTime';
import { starsLabel } from '@/contracts/starWording';
import { cardReminderLine } from '@/time/delivery/proposalWording';
import { undatedLabel } from '@/time/delivery/whenText';
import { recordWhenParts } from '../../../model/cardRecord';

/** The text above an open card. */
export function leadText(count: number, autoSaved: boolean): string {
  if (autoSaved) return 'Записал, напомню:';
  if (count === 1) return 'Проверь, всё ли верно:';
  return `Нашёл ${count} ${pluralRu(count, 'запись', 'записи', 'записей')} — проверь:`;
}

const EYEBROWS: Record<CardRecord['recordType'], [isNew: string, kind: string]> = {
  EVENT: ['НОВОЕ СОБЫТИЕ', 'СОБЫТИЕ'],
  TASK: ['НОВАЯ ЗАДАЧА', 'ЗАДАЧА'],
  NOTE: ['НОВАЯ ЗАМЕТКА', 'ЗАМЕТКА'],
  TRASH: ['НОВАЯ ЗАПИСЬ', 'ЗАПИСЬ'],
};

/** All that the card says about a record, so that screen readers have one stop instead of eight. */
export function recordInWords(
  record: CardRecord,
  eyebrow: string,
  timezone: string,
  now: Instant,
  here: string,
): string {
  const { title, recordType, recurrence, location, details, rewardStars, purchases } = record;
  const when = recordWhenParts(record, timezone, now, here);
  // Fields may give a string, a list, null, false or 0. `flat` opens the lists, such as day and
  // time, and `filter` drops the empty values, so a missing field leaves no stray comma. The
  // eyebrow is reworded for speech: «ЗАДАЧА · 3/4» becomes «задача 3 из 4».
  return [
    title,
    eyebrow.toLowerCase().replace(' · ', ' ').replace('/', ' из '),
    when ? [when.day, when.time] : recordType !== 'NOTE' && undatedLabel(recordType),
    recurrence && repeatPhrase(recurrence, timezone),
    record.participants,
    location,
    details,
    rewardStars && starsLabel(rewardStars),
    purchases?.length && `купить: ${purchases.join(', ')}`,
    record.changedKeys?.length && changesText(record.changedKeys),
  ]
    .flat()
    .filter(Boolean)
    .join(', ');
}

/** «НОВАЯ ЗАДАЧА», «СОБЫТИЕ · 3/4» */
export function eyebrowOf({ recordType }: CardRecord, position: number, count: number): string {
  const [isNew, kind] = EYEBROWS[recordType];
  // `position` starts at 0, so position 2 of 4 reads 3/4. A lone record is called new instead of
  // being numbered.
  return count === 1 ? isNew : `${kind} · ${position + 1}/${count}`;
}

export const reminderMomentOf = (
  { startsAt, hasExplicitTime }: CardRecord,
  { timezone, dayReminderMinute }: CardPayload,
  here: string,
): ReminderMoment => ({ startsAt, hasExplicitTime, timeZone: timezone, here, dayReminderMinute });

/** Null for a record with the family's usual reminders. */
export function ownRemindersText(
  record: CardRecord,
  card: CardPayload,
  here: string,
): string | null {
  const reminders = record.reminderOffsetsMin;
  if (reminders === null) return null;
  // An empty list isn't the same as null: the record has its own setting, and that setting is no
  // reminders.
  if (reminders.length === 0) return 'Без напоминаний';
  return `Напомню ${formatReminderOffsets(reminders, reminderMomentOf(record, card, here))}`;
}

/**
 * The swap depends on the exact prefix «Напомню: » in the line from `cardReminderLine`; with
 * another prefix the line would come back unchanged.
 */
export const familyRemindersText = (card: CardPayload) =>
  cardReminderLine(card)?.replace('Напомню: ', 'Напомню, как принято в семье: ') ?? null;

const CHANGES: Record<CardChangedKey, string> = {
  title: 'название',
  when: 'время',
  place: 'место',
  participants: 'участники',
  reminder: 'напоминание',
  details: 'заметка',
};

/**
 * Keeps the order of the keys. An empty list would give a bare «Изменилось: », so callers check
 * the length first.
 */
export const changesText = (keys: readonly CardChangedKey[]) =>
  `Изменилось: ${keys.map((key) => CHANGES[key]).join(', ')}`;

/**
 * The order of the checks matters: a superseded card keeps its own headline even if records were
 * accepted. With 2 accepted and 1 rejected the total is 3, so the text is «Добавлено 2 из 3».
 */
export function resolvedHeadline({ accepted, rejected, superseded }: CardResolution): string {
  if (superseded) return 'Прежняя версия';
  if (accepted === 0) return 'Не добавлено';
  return rejected > 0 ? `Добавлено ${accepted} из ${accepted + rejected}` : 'Добавлено';
}

/** «Утренник и ещё 2 · Пт, 7 марта, 09:00». In a decided card, the added records come first. */
export function resolvedSummary(
  { records, timezone }: CardPayload,
  { accepted }: Pick<CardResolution, 'accepted'>,
  now: Instant,
  here: string,
): string {
  // With 2 of 3 accepted, the slice keeps two records: the first leads and the text says «и ещё
  // 1». When none was accepted, the summary covers the whole card.
  const [lead, ...others] = accepted > 0 ? records.slice(0, accepted) : records;
  if (!lead) return '';
  const when = recordWhenParts(lead, timezone, now, here);
  // The repeat belongs to the lead record alone, so it is left out once the line speaks for
  // several.
  return [
    others.length > 0 ? `${lead.title} и ещё ${others.length}` : lead.title,
    when && (when.time ? `${when.day}, ${when.time}` : when.day),
    others.length === 0 && lead.recurrence && repeatPhrase(lead.recurrence, timezone),
  ]
    .filter(Boolean)
    .join(' · ');
}

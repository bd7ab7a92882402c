/*
 * Reads one record out of a message, as a note, a task or an event. Polite and commanding words go
 * first, then the reminder, then the remarks, and only the rest is searched for a day and time.
 * What was left out is recorded in `missing` for a later question. The type decides which people,
 * which title and whether a duration are taken over.
 */
import type { CardRecord } from '@/contracts/chat/cards';
import { MAX_SOURCE_QUOTE_LENGTH, PARTICIPANTS_LIMIT } from '@/contracts/chat/constants';
import { truncateUnits } from '@/contracts/chat/truncate';
import { splitReminder } from '@/contracts/rules/phrase/askedReminder';
import { asNamed, soundsLikeTask } from '@/contracts/rules/phrase/title';
import { normalizePhrase } from '@/contracts/rules/phrase/words';
import { dayStart, getZonedParts, nextShownTime } from '@/contracts/rules/zonedTime';
import type { MemberRow } from '../rows';
import { type Missing, readHalf, recurrenceOf } from './halfRead';
import { asTitle, type Heard, membersIn } from './heard';
import { splitRemarks } from './remarks';

/**
 * A record about which something may still have to be asked. `missing` is null once it turned out
 * that the record needs no hour. It is stored with the question, and no card has it.
 */
export type DraftRecord = CardRecord & { missing?: Missing | null };

export const UNTITLED = 'Без названия';
export const DAY_UNKNOWN = /,?\s*(?:дату уточню|дата уточняется)/i;

/**
 * The group repeats, so «пожалуйста, запиши» goes as a whole. «Не забыть» goes only before an
 * infinitive: «надо не забыть купить хлеб» leaves «купить хлеб», but «надо не забыть паспорт»
 * keeps «не забыть паспорт».
 */
const REQUEST =
  /^(?:(?:пожалуйста|давай|(?:(?:мне|нам)\s)?(?:надо|нужно)(?:\sне забыть(?=\s[а-я]+ть))?|запиши|внеси|добавь|создай|поставь|запланируй|записал[аи]?(?:с[ья])?)(?:те)?(?:[\s,:]+|$))+(?:(?:событие|запись|(?:меня|нас|себя) на)[\s:,]+)?/i;
const NOTE = /^(?:заметк[ау])[\s:,]+/i;
const TASK = /^(?:задач[ау]|дело)[\s:,]+/i;

/**
 * Both lists come from the same cut, so a name and its id share an index.
 */
export const asParticipants = (people: readonly MemberRow[]) => {
  const named = people.slice(0, PARTICIPANTS_LIMIT);
  return {
    participants: named.map(({ profile }) => profile.displayName),
    participantIds: named.map(({ id }) => id),
  };
};

/** A name that nobody in the family has. The card still shows it: «у Аси». */
function strangerIn(text: string): string[] {
  const [, name] = /(?:^|\s)[Уу] ([А-ЯЁ][а-яё]{2,20})(?![а-яё])/.exec(text) ?? [];
  if (!name) return [];
  if (name === 'Льва') return ['Лев'];
  // The first matching ending wins, so the narrow ones stand before the general: «Ольги» gives
  // «Ольга» but «Аси» gives «Ася», and «Сергея» gives «Сергей» but «Игоря» gives «Игорь».
  const endings: [RegExp, string][] = [
    [/(?<=[гкхжшчщ])и$|ы$/, 'а'],
    [/и$/, 'я'],
    [/(?<=[аеи])я$/, 'й'],
    [/я$/, 'ь'],
    [/а$/, ''],
  ];
  const found = endings.find(([ending]) => ending.test(name));
  return [found ? name.replace(...found) : name];
}

export const asksToWrite = (text: string) => REQUEST.test(text);

/**
 * Reads one record from a message or a part of it. Missing fields and duplicates are dealt with
 * later.
 */
export function readRecord(heard: Heard, text: string, recordIndex: number): DraftRecord {
  // The leading conjunctions must go first, because REQUEST matches only at the very start.
  const wish = text.replace(/^(?:(?:а|и|ну|ещ[её])\s+)+/i, '').replace(REQUEST, '');
  const blank: CardRecord = {
    recordIndex,
    recordType: 'NOTE',
    title: asTitle(wish.replace(NOTE, '')) || UNTITLED,
    startsAt: null,
    hasExplicitTime: false,
    location: null,
    details: null,
    rewardStars: null,
    participants: [],
    participantIds: [],
    durationMin: null,
    similarEvents: [],
    recurrence: null,
    reminderOffsetsMin: null,
    sourceQuote: truncateUnits(text, MAX_SOURCE_QUOTE_LENGTH),
    sourceQuoteOrigin: 'message',
  };
  // A note is never searched for a date. Its empty list means no reminders, whereas null would
  // take the card's default when saved.
  if (NOTE.test(wish)) return { ...blank, reminderOffsetsMin: [] };

  const plain = wish.replace(TASK, '').replace(DAY_UNKNOWN, '');
  const asked = splitReminder(plain, heard);
  const { remarks, rest: said } = splitRemarks(asked?.rest ?? plain, { hasHead: true });
  const dated = readHalf(said, heard);
  const { now, timeZone } = heard;
  // A time without a day is counted from today; a day without a time starts at that day's
  // beginning. With neither, the start is null.
  const startsAt = dated?.time
    ? nextShownTime({ ...(dated.day ?? getZonedParts(now, timeZone)), ...dated.time }, timeZone)
    : dated?.day && dayStart(dated.day, timeZone);
  const what = dated?.what ?? asTitle(said);
  const { named, doing, isInstruction } = membersIn({ ...heard, norm: normalizePhrase(what) });
  // Stars count only if an adult promises them, and they make the record a task.
  const rewardStars = heard.me.profile.role === 'ADULT' ? (remarks.rewardStars ?? null) : null;
  const isTask = TASK.test(wish) || isInstruction || soundsLikeTask(what) || rewardStars !== null;
  const lasting = isTask ? undefined : dated?.lasting;
  const left = asTitle(lasting?.title ?? dated?.title ?? said);
  // asNamed is applied only to an event whose text lost some opening words; otherwise the title
  // stays as written.
  const title = isTask || wish === text ? left : asNamed(left);
  const people = isTask ? doing : named;

  // Later entries win. `rewardStars` has to follow the remarks, or stars from somebody who isn't
  // an adult would come back. A stranger is shown by name only.
  return {
    ...blank,
    durationMin: lasting?.durationMin ?? null,
    ...(asked && { reminderOffsetsMin: asked.reminders }),
    ...remarks,
    ...(named.length > 0 ? asParticipants(people) : { participants: strangerIn(said) }),
    recordType: isTask ? 'TASK' : 'EVENT',
    title: title || UNTITLED,
    startsAt: startsAt?.toISOString() ?? null,
    hasExplicitTime: Boolean(dated?.time),
    rewardStars,
    recurrence: dated && recurrenceOf(dated, timeZone),
    ...(dated?.missing && { missing: dated.missing }),
  };
}

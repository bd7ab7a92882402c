import type { CardRecord } from '@/contracts/chat/cards';
import { MAX_SOURCE_QUOTE_LENGTH, PARTICIPANTS_LIMIT } from '@/contracts/chat/constants';
import { truncateUnits } from '@/contracts/chat/truncate';
import { asNamed, soundsLikeTask } from '@/contracts/rules/phrase/language/title';
import { normalizePhrase, singleSpaced } from '@/contracts/rules/phrase/language/words';
import { splitReward } from '@/contracts/rules/phrase/reward';
import { splitReminder } from '@/contracts/rules/phrase/when/askedReminder';
import { dayStart, getZonedParts, nextShownTime } from '@/contracts/rules/zonedTime';
import type { MemberRow } from '../../store/rows';
import { smallTalk } from '../answers/smallTalk';
import { asTitle, type Heard, membersIn, peopleAlone, tellingWords } from '../words/heard';
import { splitRemarks } from '../words/remarks';
import { type HalfRead, type Missing, readHalf, recurrenceOf } from './halfRead';

/**
 * A record about which something may still have to be asked. `missing` is null once it turned out
 * that the record needs no hour. It is stored with the question, and no card has it.
 */
export type DraftRecord = CardRecord & { missing?: Missing | null };

export const UNTITLED = 'Без названия';
export const DAY_UNKNOWN = /,?\s*(?:дату уточню|дата уточняется)/i;

const REQUEST =
  /^(?:(?:пожалуйста|давай|(?:(?:мне|нам)\s)?(?:надо|нужно)(?:\sбы)?(?:\sне забыть(?=\s[а-я]+ть))?|запиши|внеси|добавь|создай|поставь|запланируй|записал[аи]?(?:с[ья])?)(?:те)?(?:[\s,:]+|$))+(?:(?:событие|запись|что(?=\s(?:сегодня|завтра|послезавтра|во?)\s)|в календарь|(?:меня|нас|себя) на|(?<=запиши(?:те)?\s)(?:меня|нас|себя)(?=\sко?\s))[\s:,]+)?/i;
const NOTE = /^(?:заметк[ау])[\s:,]+/i;
const TASK = /^(?:задач[ау]|дело)[\s:,]+/i;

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

/** The moment that was named, or else the start of its day. */
function startIn({ day, time }: HalfRead, { now, timeZone }: Heard): Date | null {
  if (time) return nextShownTime({ ...(day ?? getZonedParts(now, timeZone)), ...time }, timeZone);
  return day && dayStart(day, timeZone);
}

export const asksToWrite = (text: string) => REQUEST.test(text);

/**
 * «Миша: убрать комнату», «Миша и Даша: посуда за 2 звезды»: a task, and whose it is. Null for an
 * event, and for «Миша: спасибо за 3 звезды».
 */
export function assignedIn(text: string, heard: Heard) {
  const [said = '', name = ''] = /^([^:]+):\s*/.exec(text) ?? [];
  const norm = normalizePhrase(singleSpaced(name));
  const isCalled = ({ profile }: MemberRow) => normalizePhrase(profile.displayName) === norm;
  const called = heard.family.filter(isCalled);
  const named = peopleAlone(heard, norm).length > 0 ? membersIn({ ...heard, norm }).doing : [];
  const people = called.length > 0 ? called : named;
  const task = text.slice(said.length);
  const { text: what, rewardStars } = splitReward(task);
  const isChore = rewardStars && !smallTalk(null, { ...heard, norm: normalizePhrase(what) });
  return people.length > 0 && (soundsLikeTask(task) || isChore) ? { task, people } : null;
}

/**
 * Reads one record from a message or a part of it. Missing fields and duplicates are dealt with
 * later.
 */
export function readRecord(heard: Heard, text: string, recordIndex: number): DraftRecord {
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
  if (NOTE.test(wish)) return { ...blank, reminderOffsetsMin: [] };

  const plain = wish.replace(TASK, '').replace(DAY_UNKNOWN, '');
  const assigned = assignedIn(plain, heard);
  const words = assigned?.task ?? plain;
  const asked = splitReminder(words, heard);
  const { remarks, rest: said } = splitRemarks(asked?.rest ?? words, heard, { hasHead: true });
  const dated = readHalf(said, heard);
  const what = dated?.what ?? asTitle(said);
  const { attending, doing, isInstruction } = assigned
    ? { attending: assigned.people, doing: assigned.people, isInstruction: true }
    : membersIn({ ...heard, norm: normalizePhrase(what) });
  const mayReward = heard.me.profile.role === 'ADULT';
  const isRewarded = mayReward && remarks.rewardStars !== undefined;
  const isTask = TASK.test(wish) || isInstruction || soundsLikeTask(what) || isRewarded;
  const lasting = isTask ? undefined : dated?.lasting;
  const left = asTitle(lasting?.title ?? dated?.title ?? said);
  // A child's task needs no comma before the reward. «Сходить в кино за 20 звёзд» is a prize.
  const isChilds = isTask && doing.some(({ profile }) => profile.role === 'CHILD');
  const { text: task, rewardStars = null } = isChilds ? splitReward(left) : { text: left };
  // «Запиши, что Лизу забирает бабушка» names nothing.
  const isNamedSo = wish !== text && !/^запиши(?:те)?,?\sчто\s/i.test(text);
  const title = isTask || !isNamedSo ? asTitle(task) : asNamed(left);
  const people = isTask ? doing : attending;
  // «А нет, в субботу» names nothing.
  const isNamed = attending.length > 0 || tellingWords(title, heard).length > 0;

  return {
    ...blank,
    durationMin: lasting?.durationMin ?? null,
    ...(asked && { reminderOffsetsMin: asked.reminders }),
    ...remarks,
    ...(attending.length > 0 ? asParticipants(people) : { participants: strangerIn(said) }),
    recordType: isTask ? 'TASK' : 'EVENT',
    title: isNamed ? title : UNTITLED,
    startsAt: (dated && startIn(dated, heard)?.toISOString()) ?? null,
    hasExplicitTime: Boolean(dated?.time),
    rewardStars: mayReward ? (remarks.rewardStars ?? rewardStars) : null,
    recurrence: dated && recurrenceOf(dated, heard.timeZone),
    ...(dated?.missing && { missing: dated.missing }),
  };
}

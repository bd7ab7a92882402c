import type { CardChangedKey, CardPayload, CardRecord } from '@/contracts/chat/cards';
import { MAX_SOURCE_QUOTE_LENGTH } from '@/contracts/chat/constants';
import { truncateUnits } from '@/contracts/chat/truncate';
import { ANY_WEEKDAY, WEEKDAY } from '@/contracts/rules/phrase/day/weekdays';
import { AMOUNT, normalizePhrase, wordsOf } from '@/contracts/rules/phrase/language/words';
import { MOVED } from '@/contracts/rules/phrase/recordNews';
import { matchRepeat } from '@/contracts/rules/phrase/when/matchRepeat';
import type { ParsedWhen } from '@/contracts/rules/phrase/when/parseWhenText';
import { getZonedParts } from '@/contracts/rules/zonedTime';
import { dayRange, wallOfInstant } from '@/time/wallDate';
import type { MemberRow } from '../../store/rows';
import type { Service } from '../../store/service';
import { isQuestion } from '../answers/questions';
import { NO_TITLE, onNextTurn, withAnswer } from '../drafts/answered';
import { atWhen } from '../drafts/atWhen';
import { cardOrQuestion, hasUsualReminders, quoteKindOf, withRecord } from '../drafts/drafts';
import { withOther } from '../drafts/otherPerson';
import { asParticipants } from '../drafts/readRecord';
import { withNumberRead } from '../edits/moving';
import {
  asTitle,
  type Heard,
  hasSubject,
  leaveOut,
  nameIn,
  peopleAlone,
  saying,
  whenIn,
} from '../words/heard';
import { whenCorrected } from '../words/nearDay';
import { splitRemarks } from '../words/remarks';
import type { Reply } from '../words/reply';
import { closeCard } from './cardRow';

/** The record, with `changedKeys` for what differs from its previous version. */
export function withChanges(before: CardRecord, after: CardRecord, card: CardPayload): CardRecord {
  const aspects: [CardChangedKey, (record: CardRecord) => unknown][] = [
    ['title', ({ title }) => title],
    ['when', ({ startsAt, hasExplicitTime }) => [startsAt, hasExplicitTime]],
    ['place', ({ location }) => location],
    ['participants', ({ participantIds }) => participantIds.toSorted()],
    [
      'reminder',
      ({ reminderOffsetsMin }) => (reminderOffsetsMin ?? card.reminderOffsetsMin).toSorted(),
    ],
    ['details', ({ details }) => details],
  ];
  const changedKeys = aspects
    .filter(([, of]) => JSON.stringify(of(before)) !== JSON.stringify(of(after)))
    .map(([key]) => key);
  // A task that was visible for Лёва's sake may now be the author's own.
  const isGivenAnew = after.recordType === 'TASK' && changedKeys.includes('participants');
  const visibility = isGivenAnew && after.visibility === 'FAMILY' ? undefined : after.visibility;
  return { ...after, changedKeys, visibility };
}

/**
 * The record of the card that the message names, or else the first with a day: after «купить хлеб и
 * забрать Мишу в 17», «нет, в 18» isn't about the bread.
 */
function meantRecord({ records }: CardPayload, { norm }: Heard) {
  const isNamed = ({ title }: CardRecord) =>
    wordsOf(title).some((word) => word.length > 3 && norm.includes(word.slice(0, -1)));
  return records.find(isNamed) ?? records.find(({ startsAt }) => startsAt) ?? records[0];
}

/** «нет, на среду», «не в 10, а в 11», «назови окулист»: the words before the right ones. */
const OPENING = new RegExp(
  '^(?:(?:нет|ой|извини(?:те)?|прости(?:те)?|стоп|если можно|не (?:надо|нужно)(?=,)|[аи](?=,|\\s(?:напомни|лучше|нет|перенесли))|точнее|вернее|' +
    'или|просто|лучше|давай|только(?!\\s(?:для|мне))|перенеси|сдвинь|теперь|пусть(?: будет)?|назови|это|его|е[её]|' +
    `${MOVED}|не\\s.+?[\\s,]а|` +
    '(?:(?:завтра|во?\\s[а-яё]+)\\s)?' +
    '(?:занят[аоы]?|не\\s(?:получится|выйдет|смогу|сможем|могу|можем|успею|успеем)))[\\s,.!—-]+)+',
  'i',
);

/** «да, сохрани на завтра», «да, только в 18» */
const YES_BUT =
  /^(?:да|ага|угу|ок(?:ей)?)(?:,?\s(?:сохрани|запиши|записывай))?,?\s(?=(?:только\s)?(?:на|в)\s\S+(?:\sв\s\S+)?$)/i;
/** «Нет, в другой четверг» */
const ANOTHER = new RegExp(`друг(?:ой|ую|ое)(?=\\s${WEEKDAY}(?![а-яё]))`, 'i');
const LONE_STARS = new RegExp(`^(?=${AMOUNT}\\sзв[её]зд)`, 'i');

/** A correction without its opening: «нет, на среду» → «на среду», «нет, 5 звёзд» → «за 5 звёзд». */
export const correctionIn = (text: string) =>
  withNumberRead(
    text.replace(YES_BUT, '').replace(OPENING, '').replace(ANOTHER, 'следующий'),
  ).replace(LONE_STARS, 'за ');

const TASK = '(?:задача|дело)';
const EVENT = '(?:событие|встреча)';
const KINDS: [words: RegExp, recordType: CardRecord['recordType']][] = [
  [new RegExp(`(?:^|\\s)не ${TASK}(?![а-я])|^(?:нет,? )?это ${EVENT}[.!]?$`), 'EVENT'],
  [new RegExp(`(?:^|\\s)не ${EVENT}(?![а-я])|^(?:нет,? )?это ${TASK}[.!]?$`), 'TASK'],
];

/** «это не задача, а собрание» */
const kindIn = (norm: string) => KINDS.find(([words]) => words.test(norm))?.[1];

const JOINING = /^(?:и|с|со|еще|плюс|добавь)\s/;
const WHOSE = /^(?:у|для)\s/;

/** «В кино», «на дачу», «к бабушке», but not «на даче» or «к вечеру» */
const GOAL =
  /(?:^|\s)(?:(?:во?|на)\s(?!обед|весь|цел)[а-я]{2,}[^е\s]|ко?\s(?!обед|вечер|утр|ноч)[а-я]{3,})(?:\s|$)/;

const NEW_NAME = /^(?:назови|не (?!забы|надо).+?,?\sа)\s/;

const WHOLE_DAY = /^(?:на )?(?:весь|целый) день|^без времени/;

/** Whether only a repeat is named, perhaps with an hour: «нет, по средам», «каждый день в 8». */
function isRepeat(heard: Heard): boolean {
  const words = correctionIn(heard.norm);
  const said = matchRepeat(words)?.said;
  const { fragments = [] } = whenIn(words, heard) ?? {};
  return said !== undefined && !leaveOut(words, [said, ...fragments]);
}

/** Whether a message corrects the card before it, although nobody has asked what to change. */
export function isCorrection(heard: Heard): boolean {
  const { norm } = heard;
  // «До среды у детей что-нибудь есть?» isn't about the card, but «а можно в среду?» is.
  if (isQuestion(heard) && !/^(?:[аи] )?(?:можно|может|давай)(?![а-я])/.test(norm)) return false;
  if (kindIn(norm) || NEW_NAME.test(norm) || WHOLE_DAY.test(norm) || isRepeat(heard)) return true;
  const { remarks, rest: words } = splitRemarks(correctionIn(heard.text), heard, {
    hasHead: false,
  });
  // «Купить сыр» and «заметка: …» are messages of their own.
  if (!words) return !remarks.purchases && !remarks.details;
  const when = whenIn(words, heard);
  const rest = normalizePhrase(nameIn(words, heard));
  // In «со следующей недели по средам хор» the «со» adds nobody.
  const isOpened = words !== heard.text || (JOINING.test(rest) && !matchRepeat(norm));
  if ((isOpened || WHOSE.test(rest)) && peopleAlone(heard, rest).length > 0) return true;
  if (!when) return false;
  // «Давай в субботу в цирк», or a day and an hour together, may well be the next record.
  return isOpened
    ? !hasSubject(rest, heard) && !GOAL.test(rest)
    : !rest && when.hasDate !== when.hasTime;
}

const FROM = /^(?:начиная )?со? /i;

/**
 * The record at its corrected day and time. «Нет, на воскресенье», said about every Saturday, moves
 * the repeat, too, while «нет, с 1 апреля» only moves its beginning.
 */
function movedTo(record: CardRecord, words: string, when: ParsedWhen, heard: Heard): CardRecord {
  const { hasDate, startsAt } = when;
  const moved = atWhen(record, when, heard);
  const { recurrence } = record;
  if (!recurrence) return moved;
  const isOneDay = recurrence.weekdays.length === 1 || ANY_WEEKDAY.test(normalizePhrase(words));
  const isMoved = hasDate && isOneDay && !FROM.test(words);
  const weekdays = isMoved
    ? [getZonedParts(startsAt, heard.timeZone).weekday]
    : recurrence.weekdays;
  return onNextTurn({ ...moved, recurrence: { ...recurrence, weekdays } }, heard);
}

/**
 * The record after a correction in words: of its details, people, day or time, kind or title. Null
 * if the correction can't be read.
 */
function reworded(record: CardRecord, heard: Heard): CardRecord | null {
  const recordType = kindIn(heard.norm);
  if (recordType) return { ...record, recordType, rewardStars: null };

  if (isRepeat(heard)) {
    return withAnswer(record, 'startsAt', saying(correctionIn(heard.text), heard));
  }

  const { remarks, rest } = splitRemarks(correctionIn(heard.text), heard, { hasHead: false });
  if (record.startsAt && WHOLE_DAY.test(heard.norm)) {
    const day = wallOfInstant(record.startsAt, heard);
    return {
      ...record,
      startsAt: dayRange(day, heard).from.toISOString(),
      hasExplicitTime: false,
    };
  }
  const isLastDay = record.recurrence !== null && /^до\s/i.test(rest);
  if (isLastDay) return withAnswer(record, 'seriesUntil', saying(rest, heard));
  const when = whenCorrected(rest, record, heard);
  const norm = normalizePhrase(nameIn(rest, heard));
  const named = peopleAlone(heard, norm);
  const isTitle = !when && named.length === 0 && !NO_TITLE.test(heard.norm);
  const title = isTitle ? asTitle(rest) : '';
  if (!when && !title && named.length + Object.keys(remarks).length === 0) return null;

  const mayReward = record.recordType === 'TASK' && heard.me.profile.role === 'ADULT';
  return {
    ...(when ? movedTo(record, rest, when, heard) : record),
    ...remarks,
    ...(!mayReward && { rewardStars: null }),
    ...withPeople(record, named, { isJoining: JOINING.test(norm) }, heard),
    ...(title && { title }),
  };
}

/** «И с папой» adds him to the others, while «нет, Даша» takes the place of whoever it was. */
function withPeople(
  record: CardRecord,
  named: MemberRow[],
  { isJoining }: { isJoining: boolean },
  heard: Heard,
): Partial<CardRecord> {
  const [other, another] = named;
  if (!other) return {};
  if (!another && !isJoining) return withOther(record, other, heard);
  const stays = isJoining ? record.participantIds : [];
  return asParticipants(
    heard.family.filter((one) => named.includes(one) || stays.includes(one.id)),
  );
}

/** «Нет, Даша», said to «Футбол пн 17, ср 18 Миша», is about both lessons. */
function withPeopleOf(after: CardRecord, before: CardRecord, card: CardPayload): CardPayload {
  const { title, participants, participantIds } = after;
  const [was, is] = [`${before.participantIds}`, `${participantIds}`];
  if (!was || was === is) return card;
  const records = card.records.map((one) =>
    one.title === before.title && `${one.participantIds}` === was
      ? withChanges(one, { ...one, title, participants, participantIds }, card)
      : one,
  );
  return { ...card, records };
}

/** Replaces the card with one that has the member's correction. */
export function rewordCard(
  service: Service,
  heard: Heard,
  cardId: string,
  card: CardPayload,
): Reply | null {
  const record = meantRecord(card, heard);
  const reread = record && reworded(record, heard);
  if (!reread) return null;
  // The usual reminder of a whole day would come when an appointment begins.
  const isTimed = reread.hasExplicitTime && !record.hasExplicitTime;
  const isUsual = isTimed && hasUsualReminders(record, card, service.now());
  const changed = isUsual ? { ...reread, reminderOffsetsMin: null } : reread;
  closeCard(service, cardId, { accepted: 0, rejected: 0, superseded: true });
  const quoted: CardRecord = {
    ...withChanges(record, changed, card),
    sourceQuote: truncateUnits(heard.text, MAX_SOURCE_QUOTE_LENGTH),
    sourceQuoteKind: quoteKindOf(service, heard),
    sourceQuoteOrigin: 'answer',
  };
  const others = withPeopleOf(changed, record, unmarked(card));
  return cardOrQuestion(service, heard.me, withRecord(others, quoted));
}

/** Removes the marks of earlier corrections: each version only marks what is new. */
const unmarked = (card: CardPayload): CardPayload => ({
  ...card,
  records: card.records.map(({ changedKeys: _, ...record }) => record),
});

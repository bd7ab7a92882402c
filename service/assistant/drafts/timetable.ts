import { WEEKDAY } from '@/contracts/rules/phrase/day/weekdays';
import { normalizePhrase, wholeWords } from '@/contracts/rules/phrase/language/words';
import { getZonedParts } from '@/contracts/rules/zonedTime';
import type { MemberRow } from '../../store/rows';
import { type Heard, membersIn, peopleAlone } from '../words/heard';
import { startAfter, whenNear } from '../words/nearDay';
import { withOther } from './otherPerson';
import { asParticipants, type DraftRecord, UNTITLED } from './readRecord';

// The parts of a message that are about the same thing: «Хор по вторникам в 17 и по четвергам в 18»,
// «футбол пн 17, ср 18 Миша».

const NAMES_WEEKDAY = wholeWords(WEEKDAY);
const BEGINS_WITH_WEEKDAY = new RegExp(`^(?:по\\s)?${WEEKDAY}(?![а-я])`);
const ENDS_WITH_HOUR = /(?:\d|\sчас[а-я]*|\sутра|\sдня|\sвечера)$/;

const isTitled = ({ title, recordType }: DraftRecord) =>
  title !== UNTITLED && recordType !== 'NOTE';

const partOf = ({ sourceQuote }: DraftRecord) => normalizePhrase(sourceQuote ?? '');

/** The same thing at the time of another part. */
function turnOf(first: DraftRecord, turn: DraftRecord, timeZone: string): DraftRecord {
  const { recordIndex, startsAt, hasExplicitTime, durationMin, missing } = turn;
  // «Английский вт чт 16:00 и сб 10:00»: every Saturday, too, but «завтра в 10» is only once.
  const weekdays = startsAt ? [getZonedParts(startsAt, timeZone).weekday] : [];
  const isEveryWeek = startsAt && NAMES_WEEKDAY.test(partOf(turn));
  const everyWeek = first.recurrence && isEveryWeek ? { ...first.recurrence, weekdays } : null;
  const recurrence = turn.recurrence ?? everyWeek;
  return { ...first, recordIndex, startsAt, hasExplicitTime, durationMin, recurrence, missing };
}

/**
 * The children, if a part names nothing else: «ср 18 Миша». An adult may take turns with somebody:
 * «няня пн 17, ср 18 папа».
 */
function childrenAlone(turn: DraftRecord, heard: Heard): MemberRow[] {
  const norm = normalizePhrase(turn.title);
  const people = peopleAlone(heard, norm);
  const isTurn = turn.hasExplicitTime && BEGINS_WITH_WEEKDAY.test(partOf(turn));
  // «Отвезти Дашу пн 17, ср 18 Мишу»: two children, each on their own day.
  const isTheirs = membersIn({ ...heard, norm }).doing.length > 0 || /^(?:у|для)\s/.test(norm);
  const areChildren = people.every(({ profile }) => profile.role === 'CHILD');
  return isTurn && isTheirs && areChildren ? people : [];
}

/** «Футбол пн 17», «футбол пн 17 Миша», but neither «пн 17 футбол» nor «врач пн 9 я» */
const isLesson = (record: DraftRecord) =>
  isTitled(record) &&
  NAMES_WEEKDAY.test(partOf(record)) &&
  (record.participantIds.length > 0 || ENDS_WITH_HOUR.test(partOf(record)));

/** «Завтра в 10 врач; в 15 стрижка»: the day holds for both. */
export function onSameDay(records: DraftRecord[], heard: Heard): DraftRecord[] {
  const dated: DraftRecord[] = [];
  for (const record of records) {
    const before = dated.at(-1);
    const hasHour = record.hasExplicitTime && !record.recurrence;
    // Only the day is shared: «в 15» says nothing about the title before.
    const when =
      before && hasHour ? whenNear(partOf(record), { ...before, title: '' }, heard) : null;
    const isOpen = before?.startsAt && !before.recurrence && when?.hasDate === false;
    const startsAt = isOpen ? startAfter(before, when, heard.timeZone) : record.startsAt;
    dated.push({ ...record, startsAt });
  }
  return dated;
}

/** Gives each record its title and its people, if another part of the message has named them. */
export function asTimetable(records: DraftRecord[], heard: Heard): DraftRecord[] {
  const all = [...records];
  for (const [at, turn] of records.entries()) {
    const children = childrenAlone(turn, heard);
    const from = all.slice(0, at).findLastIndex((one) => !BEGINS_WITH_WEEKDAY.test(partOf(one)));
    const lesson = all[from];
    const [child, another] = children;
    if (!child || !lesson || !isLesson(lesson)) continue;
    const theirs = asParticipants(children);
    const turns = all.slice(from, at);
    const before = turns.map((one) =>
      one.participantIds.length > 0 ? one : { ...one, ...theirs },
    );
    // «Футбол Миша пн 17, ср 18 Даша»: her name replaces his.
    const whose = another ? theirs : withOther(lesson, child, heard);
    const last = { ...turnOf(lesson, turn, heard.timeZone), ...whose };
    all.splice(from, before.length + 1, ...before, last);
  }
  return all.map((record, at) => {
    const first = all.slice(0, at).findLast(isTitled) ?? all.find(isTitled);
    return record.title === UNTITLED && first ? turnOf(first, record, heard.timeZone) : record;
  });
}

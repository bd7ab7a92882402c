import type { AnswerEvent, AnswerPayload } from '@/contracts/chat/answers';
import { ANSWER_RECORDS_LIMIT } from '@/contracts/chat/constants';
import { truncateUnits } from '@/contracts/chat/truncate';
import { formatDate, formatTime } from '@/contracts/rules/formats';
import { isRecordOf } from '@/contracts/rules/isRecordOf';
import { CLUB, DOCTOR } from '@/contracts/rules/phrase/language/appointments';
import { normalizePhrase, wholeWords } from '@/contracts/rules/phrase/language/words';
import { MS_PER_DAY } from '@/contracts/rules/zonedTime';
import { canSee } from '../../members/visibility';
import { tickOf } from '../../messages/recordLines';
import type { Service } from '../../store/service';
import { type Heard, peopleIn, saying } from '../words/heard';
import { likeness, mostLike } from '../words/likeness';
import { IS_OVER } from './daysAsked';
import {
  busyTimeOf,
  type DatedRow,
  freeIn,
  hoursIn,
  isInDayPart,
  plansOf,
  type Span,
  touches,
} from './plans';
import { peopleAsked } from './questions';

// The records, free time and notes that answer a question.

export type Found = Pick<AnswerPayload, 'kind'> & Partial<AnswerPayload>;

export const ASKS_WHEN =
  /^(?:[аи] )?(?:(?:мы|у [а-я]+) )?(?:когда|где|во сколько|найди|через сколько|сколько раз|(?:(?:по|до|в|на) )?как[а-я]+ (?:числ|д[не]))|\s(?:когда|где|во сколько|будет)[?!.]*$/;
export const ASKS_DAY = wholeWords('когда|во сколько|числ[а-я]+');
export const IS_FREE = wholeWords('свобод[а-я]*|окно|окошко');
const ASKS_WHO = wholeWords('кто');
/** «Что ещё сегодня?» leaves out what is over. */
const ASKS_REST = wholeWords('осталось|еще|дальше');

export function lookUp(service: Service, heard: Heard, days: Span | null, subject: string): Found {
  const { norm, now } = heard;
  const around = (daysBack: number, daysAhead: number) => ({
    from: now.getTime() - daysBack * MS_PER_DAY,
    to: now.getTime() + daysAhead * MS_PER_DAY,
  });
  if (IS_FREE.test(norm)) {
    const span = days ?? around(0, 7);
    // At ten in the evening no free time is left to offer, although the day may not be full: the
    // records are listed instead.
    if (hoursIn(span, heard).length > 0) return freeTime(service, heard, span);
  }
  const notes = notesOn(service, heard, subject);
  if (norm.includes('заметк')) return { kind: 'NOTE_SEARCH', notes };

  const isSearch = subject !== '' && (!days || ASKS_WHEN.test(norm));
  const isOver = IS_OVER.test(norm);
  const span = days ?? (isSearch && isOver ? around(365, 0) : around(0, isSearch ? 365 : 60));
  const isRest = ASKS_REST.test(norm) && !isOver && span.to > now.getTime();
  // «Когда забрать заказ?» may be about an overdue task.
  const isLate = ({ recordType, startsAt }: DatedRow) =>
    isSearch && !days && recordType === 'TASK' && Date.parse(startsAt) < span.from;
  const planned = plansOf(service, heard.me)
    .filter((row) => isLate(row) || (touches(span, row) && isInDayPart(row, span, heard)))
    .filter((row) => !tickOf(row, heard.me).done || isOver || span.to <= now.getTime())
    .filter((row) => !norm.includes('задач') || row.recordType === 'TASK')
    .filter((row) => !isRest || (busyTimeOf(row)?.to ?? Infinity) > now.getTime());
  const theirs = aboutPeople(planned, heard, isSearch ? '' : subject);
  if (!isSearch) return { kind: 'LIST', events: shown(heard, theirs) };
  // «Когда у Лизы танцы?» may mean a record that names nobody.
  const anybodys = planned.filter(({ participantIds }) => participantIds.length === 0);
  const isInNotes = IN_NOTES.test(subject) && !ASKS_DAY.test(norm);
  const found = isInNotes ? [] : [theirs, anybodys].map((rows) => named(subject, rows));
  const events = found.find(({ length }) => length) ?? [];
  const isNoted =
    !ASKS_DAY.test(norm) &&
    notes.some(({ snippet }) => likeness(subject, snippet) === 1) &&
    !isNamedIn(events, subject);
  if (isNoted || (events.length === 0 && notes.length > 0 && !isOver)) {
    return { kind: 'NOTE_SEARCH', notes };
  }
  return { kind: 'SEARCH', events: shown(heard, isOver ? events.reverse() : events) };
}

const ALSO_CALLED: [title: RegExp, names: string][] = [
  [wholeWords(`${DOCTOR}[ауе]?`), 'врач доктор'],
  [wholeWords('стоматолог[ау]?'), 'зубной'],
  [wholeWords('др'), 'день рождения'],
  [wholeWords('(?:хореографи|балет)[а-я]*'), 'танцы'],
  [
    wholeWords('(?:футбол|хоккей|теннис|бассейн|плавание|гимнастика|каратэ?|дзюдо|самбо)'),
    'тренировка',
  ],
  [wholeWords('забрать|встретить'), 'забирать заберет'],
  [wholeWords('отвезти|отвести'), 'отвозить везет ведет'],
];

/** A title with what else people call it: «когда врач?» finds «Педиатр». */
function withOtherNames(title: string): string {
  const fitting = ALSO_CALLED.filter(([words]) => words.test(normalizePhrase(title)));
  return [title, ...fitting.map(([, names]) => names)].join(' ');
}

/** No record has a telephone number: «Забрать Лизу из садика» doesn't tell that of her nursery. */
const IN_NOTES = /^(?:код|пароль|номер|телефон|паспорт|снилс|полис|инн|рецепт)\s/;

/** «Где документы на машину?» isn't answered by «Помыть машину» if a note or a fact tells more. */
export const isNamedIn = (events: { title: string }[], subject: string): boolean =>
  events.some(({ title }) => likeness(subject, withOtherNames(title)) === 1);

const IS_CLUB = wholeWords(`${CLUB}|английский`);

function named(subject: string, rows: DatedRow[]): DatedRow[] {
  // «Какие кружки у Лёвы?»
  const clubs = /^(?:кружки|секции)$/.test(subject)
    ? rows.filter(({ title }) => IS_CLUB.test(normalizePhrase(title)))
    : [];
  if (clubs.length > 0) return clubs;
  const nameOf = ({ title }: DatedRow) => withOtherNames(title);
  const { found } = mostLike(subject, rows, nameOf);
  return found.filter((row) => likeness(subject, nameOf(row)) >= 0.5);
}

/**
 * «Забрать Лизу из сада» is about her, although it is her father's task. «Кто забирает Лизу?» may be
 * answered by «Забрать детей» or, if nothing else is about her, by any record.
 */
function aboutPeople(rows: DatedRow[], heard: Heard, subject: string): DatedRow[] {
  const people = peopleAsked(heard);
  if (people.length === 0) return rows;
  const doing = ASKS_WHO.test(heard.norm) ? named(subject, rows) : [];
  const about = rows.filter((row) => {
    const told = peopleIn(saying(row.title, heard));
    const isAnybodys = told.length === 0 && doing.includes(row);
    return isAnybodys || people.some((one) => isRecordOf(one.id, row) || told.includes(one));
  });
  return about.length === 0 && ASKS_WHO.test(heard.norm) ? rows : about;
}

/** The free gaps, and the plans between them. */
function freeTime(service: Service, heard: Heard, span: Span): Found {
  const people = peopleAsked(heard);
  const hours = hoursIn(span, heard);
  const inTheWay = plansOf(service, heard.me)
    .filter((row) => !row.completedAt)
    .filter((row) => people.length === 0 || people.some(({ id }) => isRecordOf(id, row)))
    .filter((plan) => {
      const busy = busyTimeOf(plan);
      return busy && hours.some(({ from, to }) => busy.from < to && busy.to > from);
    });
  const slots = freeIn(hours, inTheWay).map(({ from, to }) => ({
    from: new Date(from).toISOString(),
    to: new Date(to).toISOString(),
  }));
  return { kind: 'FREE_SLOTS', slots, events: shown(heard, inTheWay) };
}

/** Notes on the subject, or all of them without one: «что в заметках?» */
const notesOn = ({ store }: Service, { me }: Heard, subject: string) =>
  store.notes
    .ofFamily(me.familyId)
    .filter((row) => canSee(me, row) && (!subject || likeness(subject, row.text) >= 0.5))
    .reverse()
    .slice(0, ANSWER_RECORDS_LIMIT)
    .map(({ id, text, createdAt }) => ({ id, snippet: truncateUnits(text, 200), createdAt }));

const ASKS_END = wholeWords('(?:за)?(?:конч|канч)[а-я]+|длит[а-я]+|до скольк[ои]|сколько идет');

/**
 * With the end, for which an answer has no field: the last day of a trip, «по 28 февраля · взять
 * паспорт», and the hour if it was asked for, «до 19:30».
 */
function detailsOf({ startsAt, endsAt, allDay, description }: DatedRow, heard: Heard) {
  const { timeZone, norm } = heard;
  const isTrip = endsAt && Date.parse(endsAt) - Date.parse(startsAt) > MS_PER_DAY;
  const lastDay = isTrip ? `по ${formatDate(Date.parse(endsAt) - 1, timeZone)}` : null;
  const isHour = endsAt && !isTrip && !allDay && ASKS_END.test(norm);
  const end = isHour ? `до ${formatTime(endsAt, timeZone)}` : lastDay;
  return truncateUnits([end, description].filter(Boolean).join(' · '), 200) || null;
}

function shown(heard: Heard, rows: DatedRow[]): AnswerEvent[] {
  const { family } = heard;
  const names = new Map(family.map(({ id, profile }) => [id, profile.displayName]));
  return rows.slice(0, ANSWER_RECORDS_LIMIT).map((row) => ({
    recordType: row.recordType,
    title: row.title,
    startsAt: row.startsAt,
    hasExplicitTime: !row.allDay,
    location: row.location,
    details: detailsOf(row, heard),
    participants: row.participantIds.flatMap((id) => names.get(id) ?? []).slice(0, 20),
  }));
}

/*
 * Answers questions about the family's plans and notes. A message counts as a question by its
 * final question mark or its opening word; then the time span is read from it, and lookUp chooses
 * between free windows, notes, a search by subject and a plain list. The subject is found by
 * removing dates, question words and names, and is compared by word beginnings, since Russian
 * endings vary.
 */
import type { AnswerEvent, AnswerPayload } from '@/contracts/chat/answers';
import { truncateUnits } from '@/contracts/chat/truncate';
import { wholeWords, wordsOf } from '@/contracts/rules/phrase/words';
import { MS_PER_DAY } from '@/contracts/rules/zonedTime';
import type { Service } from '../service';
import { canSee } from '../visibility';
import { type Heard, peopleIn, whenIn } from './heard';
import {
  busyTimeOf,
  type DatedRow,
  freeIn,
  hoursIn,
  plansOf,
  type Span,
  spanIn,
  touches,
} from './plans';
import { notice, type Reply } from './reply';

/**
 * Only the start of the span is held against this limit, so a span that begins earlier but ends
 * beyond it is still answered.
 */
const HORIZON_MS = 2 * 365 * MS_PER_DAY;
const MAX_FOUND = 10;

const IS_QUESTION = wholeWords(
  'что|когда|где|какие|какой|какая|есть ли|во сколько|найди|покажи|(?:кто )?свобод[а-я]+',
);
/**
 * The `g` flag is needed, as replace would otherwise remove only the first such word.
 */
const ASKING_WORDS = wholeWords(
  'что|когда|где|как[а-я]{2}|есть|сколько|кто|нас|меня|мне|про|там|это|было|буд[еу]т|найди|покажи|планы?|планах|запланировано|дела|делаем|записано|заметк[а-я]+|календар[ье]',
  'g',
);

/** The words that carry the question's subject, without their endings. Names are no subject. */
function subjectsOf(heard: Heard): string[] {
  const fragments = whenIn(heard.text, heard)?.fragments ?? [];
  const rest = fragments.reduce((text, piece) => text.replace(piece, ' '), heard.norm);
  // Words of one or two letters are dropped. The others lose two letters but keep at least three:
  // «домофона» becomes «домофо», and «код» stays whole.
  return wordsOf(rest.replace(ASKING_WORDS, ' '))
    .filter((word) => word.length > 2 && peopleIn({ ...heard, norm: word }).length === 0)
    .map((word) => word.slice(0, Math.max(3, word.length - 2)));
}

const speaksOf = (text: string, subjects: string[]) =>
  wordsOf(text).some((word) => subjects.some((subject) => word.startsWith(subject)));

export const asksSomething = (norm: string) => norm.search(IS_QUESTION) === 0;

type Found = Pick<AnswerPayload, 'kind'> & Partial<AnswerPayload>;

/** «Что завтра?», «Когда стоматолог?», «Свободно в субботу?», «Какой код домофона?» */
export function answer(service: Service, heard: Heard): Reply | null {
  const { norm, now, messageId, timeZone } = heard;
  if (!norm.endsWith('?') && !asksSomething(norm)) return null;
  const span = spanIn(heard);
  if (span && span.from > now.getTime() + HORIZON_MS) {
    return notice(heard, { reason: 'query_horizon_capped' });
  }
  // lookUp sets the kind and the lists that belong to it; the rest stay empty arrays.
  const empty = { messageId, timezone: timeZone, events: [], slots: [], notes: [] };
  return { delivery: { type: 'answer', payload: { ...empty, ...lookUp(service, heard, span) } } };
}

function lookUp(service: Service, heard: Heard, span: Span | null): Found {
  const { norm, me, now } = heard;
  const ahead = (days: number) => ({ from: now.getTime(), to: now.getTime() + days * MS_PER_DAY });
  const people = peopleIn(heard).map(({ id }) => id);
  // Completed plans are left out. If people are named, one of them among the participants is
  // enough.
  const plans = plansOf(service, me)
    .filter((row) => !row.completedAt)
    .filter((row) => people.length === 0 || row.participantIds.some((id) => people.includes(id)));
  // Free time goes first, whatever else the question holds. Without a span it covers the next
  // seven days.
  if (/свобод/.test(norm)) return freeTime(heard, span ?? ahead(7), plans);

  const subjects = subjectsOf(heard);
  const notes = notesOn(service, heard, subjects);
  if (norm.includes('заметк')) return { kind: 'NOTE_SEARCH', notes };

  // «Когда стоматолог?» has a subject and no span, so it searches a year ahead. «Что завтра?» has
  // no subject and lists the day. With a span, a subject counts only after one of these opening
  // words.
  const isSearch = subjects.length > 0 && (!span || /^(?:когда|где|во сколько|найди)/.test(norm));
  const events = plans
    .filter((row) => touches(span ?? ahead(isSearch ? 365 : 60), row))
    .filter((row) => !isSearch || speaksOf(row.title, subjects));
  // Notes step in when the search finds no plan, which is how «Какой код домофона?» can be
  // answered.
  if (isSearch && events.length === 0 && notes.length > 0) return { kind: 'NOTE_SEARCH', notes };
  return { kind: isSearch ? 'SEARCH' : 'LIST', events: shown(heard, events) };
}

/** The windows, and who is busy with what between them. */
function freeTime(heard: Heard, span: Span, plans: DatedRow[]): Found {
  // The comparisons are strict, so a plan that ends at 12:00 isn't in the way of hours that begin
  // at 12:00. Plans without a busy time block nothing.
  const hours = hoursIn(span, heard);
  const inTheWay = plans.filter((plan) => {
    const busy = busyTimeOf(plan);
    return busy && hours.some(({ from, to }) => busy.from < to && busy.to > from);
  });
  const slots = freeIn(hours, inTheWay).map(({ from, to }) => ({
    from: new Date(from).toISOString(),
    to: new Date(to).toISOString(),
  }));
  return { kind: 'FREE_SLOTS', slots, events: shown(heard, inTheWay) };
}

/** With no subject, all of them: «что в заметках?» */
const notesOn = ({ store }: Service, { me }: Heard, subjects: string[]) =>
  store.notes
    .ofFamily(me.familyId)
    .filter((row) => canSee(me, row) && (subjects.length === 0 || speaksOf(row.text, subjects)))
    .reverse()
    .slice(0, MAX_FOUND)
    .map(({ id, text, createdAt }) => ({ id, snippet: truncateUnits(text, 200), createdAt }));

/**
 * Participants whose id isn't in the family are skipped, and an empty description becomes null.
 */
function shown({ family }: Heard, rows: DatedRow[]): AnswerEvent[] {
  const names = new Map(family.map(({ id, profile }) => [id, profile.displayName]));
  return rows.slice(0, MAX_FOUND).map((row) => ({
    recordType: row.recordType,
    title: row.title,
    startsAt: row.startsAt,
    hasExplicitTime: !row.allDay,
    location: row.location,
    details: truncateUnits(row.description ?? '', 200) || null,
    participants: row.participantIds.flatMap((id) => names.get(id) ?? []).slice(0, 20),
  }));
}

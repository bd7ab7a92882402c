/*
 * Turns the answer of the chat service into texts and lists that are ready to be drawn.
 * `answerView` picks the shape by the answer's kind; free slots and notes have builders of their
 * own, and other kinds become a list of records or a plain message. Records go through
 * `foundEvents`, also when they accompany free slots, so headline and day groups are made the same
 * way in both places. `here` is the reader's time zone and is passed down to each step that
 * formats a time.
 */
import type { AnswerEvent, AnswerPayload } from '@/contracts/chat/answers';
import { ANSWER_RECORDS_LIMIT, ANSWER_SLOTS_LIMIT } from '@/contracts/chat/constants';
import { countedRecords } from '@/contracts/rules/editWording';
import { formatDate, formatTime } from '@/contracts/rules/formats';
import { pluralRu } from '@/contracts/rules/plural';
import { zoneToTell } from '@/contracts/rules/timezone';
import { deliveryDayLabel } from './delivery/whenText';
import { dayKeyOfInstant } from './wallDate';

/**
 * `time` is empty for a record without an explicit time, and `meta` holds the remaining details in
 * display order.
 */
export type AnswerItem = { key: string; time: string; title: string; meta: string[] };

export type AnswerDay = {
  /** Empty for records without a day. */
  key: string;
  /**
   * Null exactly when `key` is empty.
   */
  day: string | null;
  items: AnswerItem[];
};

export type AnswerEvents = { head: string; groups: AnswerDay[] };

export type AnswerView =
  | {
      kind: 'slots';
      head: string;
      slots: { key: string; date: string; time: string }[];
      /**
       * Set only when `slots` is empty; `events` then tells what takes up the time.
       */
      notice?: string;
      events?: AnswerEvents;
    }
  | { kind: 'notes'; head: string; notes: { key: string; date: string; snippet: string }[] }
  | ({ kind: 'events' } & AnswerEvents)
  | { kind: 'message'; text: string };

const NOTHING_FREE = 'Свободных окон не осталось — всё занято.';

/** What the chat shows as the answer to a question about the calendar or the notes. */
export function answerView(answer: AnswerPayload, here: string): AnswerView {
  const { kind, events } = answer;
  // These two kinds come before the check for records, because a `FREE_SLOTS` answer can carry
  // records, too, and would otherwise lose its slots.
  if (kind === 'FREE_SLOTS') return slotsView(answer, here);
  if (kind === 'NOTE_SEARCH') return notesView(answer, here);
  // Records are also listed for a kind of answer that only a newer service knows.
  if (events.length > 0) return { kind: 'events', ...foundEvents(answer, here) };
  // Reached only without records. Any kind but `SEARCH`, even an unknown one, gets the text about
  // a free calendar.
  return {
    kind: 'message',
    text:
      kind === 'SEARCH'
        ? 'Ничего похожего не нашёл. Попробуй другое слово.'
        : 'В это время записей нет — календарь свободен.',
  };
}

function slotsView(answer: AnswerPayload, here: string): AnswerView {
  const { slots, events } = answer;
  if (slots.length === 0 && events.length === 0) return { kind: 'message', text: NOTHING_FREE };
  // Spreading `false` adds nothing, so the optional fields are absent rather than undefined. As
  // many slots as the limit allows may not be all of them, hence «Первые».
  return {
    kind: 'slots',
    head: slots.length < ANSWER_SLOTS_LIMIT ? 'Свободные окна' : 'Первые свободные окна',
    slots: slots.map(({ from, to }, index) => ({
      key: `s${index}`,
      date: deliveryDayLabel(from, here),
      time: `${formatTime(from, here)}–${formatTime(to, here)}`,
    })),
    ...(slots.length === 0 && { notice: NOTHING_FREE }),
    ...(events.length > 0 && { events: foundEvents(answer, here) }),
  };
}

function notesView({ notes }: AnswerPayload, here: string): AnswerView {
  // An empty list ends here, so the headline below never counts zero notes.
  if (notes.length === 0) {
    return { kind: 'message', text: 'В заметках такого не нашлось. Попробуй другое слово.' };
  }
  return {
    kind: 'notes',
    head: `${foundOrFirst(notes.length)} ${notes.length} ${pluralRu(notes.length, 'заметку', 'заметки', 'заметок')}`,
    notes: notes.map(({ createdAt, snippet }, index) => ({
      key: `n${index}`,
      date: formatDate(createdAt, here),
      snippet,
    })),
  };
}

/** A full answer may have left out others: «Первые 10 записей». */
const foundOrFirst = (count: number) => (count < ANSWER_RECORDS_LIMIT ? 'Нашёл' : 'Первые');

const foundEvents = (answer: AnswerPayload, here: string): AnswerEvents => ({
  head: `${foundOrFirst(answer.events.length)} ${countedRecords(answer.events.length)}`,
  groups: dayGroups(answer, here),
});

/** Keeps the order of the response, so a day can appear twice. */
function dayGroups({ events, timezone }: AnswerPayload, here: string): AnswerDay[] {
  const groups: AnswerDay[] = [];
  events.forEach((event, index) => {
    const { startsAt, hasExplicitTime, title } = event;
    // An all-day record is told in the zone of the answer and a timed one in the reader's.
    // Otherwise a day that starts at midnight in Moscow would slip to the day before in New York.
    const zone = zoneToTell(hasExplicitTime, timezone, here);
    const key = startsAt ? dayKeyOfInstant(startsAt, { timeZone: zone }) : '';
    let group = groups.at(-1);
    // Compares with the last group only: days 5, 5, 6, 5 give three groups, so a group's `key` is
    // not unique. On the first record `group` is undefined, which differs even from the empty key,
    // so a group is there before the push below.
    if (group?.key !== key) {
      group = { key, day: startsAt ? deliveryDayLabel(startsAt, zone) : null, items: [] };
      groups.push(group);
    }
    const time = startsAt && hasExplicitTime ? formatTime(startsAt, zone) : '';
    // The index runs through the whole answer and not one group, which keeps item keys unique when
    // a day appears twice.
    group.items.push({ key: `e${index}`, time, title, meta: metaOf(event) });
  });
  return groups;
}

/**
 * Only nulls are dropped. The order is the mark for a task, participants, place, details: «Лев»,
 * «Анна», «Бассейн».
 */
const metaOf = ({ recordType, participants, location, details }: AnswerEvent): string[] =>
  [recordType === 'TASK' ? 'задача' : null, ...participants, location, details].filter(
    (text) => text !== null,
  );

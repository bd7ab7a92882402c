/*
 * Checks that each ready-made reply offered under a clarifying question is understood as the very
 * time or day that its code stands for. A phrase is read into a record at a given moment, the
 * record goes on a card, and the card yields a question with its field. The quick replies for that
 * question are then read back as the member's own words at the same moment, and the result is
 * compared with the code. This is repeated over thousands of moments, because relative words can
 * change their meaning with the hour and near the end of a month.
 */
import type { CardPayload } from '@/contracts/chat/cards';
import type { ClarificationPayload } from '@/contracts/chat/clarifications';
import { normalizePhrase } from '@/contracts/rules/phrase/language/words';
import { clarificationQuickReplies } from '@/contracts/rules/quickReplies';
import { addWallDays, getZonedParts, zonedTimeToUtc } from '@/contracts/rules/zonedTime';
import { dayKeyOfInstant } from '@/time/wallDate';
import type { Service } from '../../store/service';
import { withAnswer } from '../drafts/answered';
import { cardOrQuestion, withUsualEnd } from '../drafts/drafts';
import { readRecord } from '../drafts/readRecord';
import type { Heard } from '../words/heard';

const timeZone = 'Europe/Moscow';

/**
 * Only the fields listed here exist on the result: the cast hides the rest from the compiler, so
 * code under test that starts reading another field would find it undefined.
 */
const heardAt = (now: Date, text: string): Heard => {
  const me = { id: 'anna', profile: { displayName: 'Анна', aliases: [], role: 'ADULT' } };
  return {
    messageId: 'm',
    text,
    norm: normalizePhrase(text),
    me,
    family: [],
    now,
    timeZone,
  } as unknown as Heard;
};

/** Тамиро's question about a phrase, and the record that it is about. */
function questionTo(phrase: string, now: Date) {
  const heard = heardAt(now, phrase);
  const record = withUsualEnd(readRecord(heard, phrase, 0), timeZone);
  const card: CardPayload = {
    messageId: 'm',
    records: [record],
    timezone: timeZone,
    reminderOffsetsMin: [],
    visibility: 'FAMILY',
  };
  // The service is only used for a card that lacks nothing, so an empty one will do.
  const { delivery } = cardOrQuestion({} as Service, heard.me, card);
  // The payload is cast without a check, so a phrase used here has to leave something to ask
  // about.
  return { question: delivery.payload as ClarificationPayload, record };
}

/**
 * Each date starts a run of seven days that crosses into the next month: 26 February reaches 4
 * March, 28 December reaches 3 January of the next year, and 27 February 2028 passes through a
 * leap day.
 */
const FIRST_DAYS = [
  { year: 2025, month: 2, day: 26 },
  { year: 2025, month: 3, day: 29 },
  { year: 2025, month: 12, day: 28 },
  { year: 2028, month: 2, day: 27 },
];
const moments = FIRST_DAYS.flatMap((first) =>
  Array.from({ length: 7 }, (_, day) => addWallDays(first, day)).flatMap((day) =>
    Array.from({ length: 24 * 6 + 1 }, (_, at) => {
      // There are 145 steps a day, ten minutes apart. Step 61 is minute 610, or 10:10, while the
      // last, 144, would be minute 1440 and is held at 1439, so that 23:59 is tried too.
      const minute = Math.min(at * 10, 1439);
      const clock = { hour: Math.floor(minute / 60), minute: minute % 60 };
      return zonedTimeToUtc({ ...day, ...clock }, timeZone);
    }),
  ),
);

test.each([
  'Запиши окулиста',
  'Встреча с классным сегодня',
  'Встреча с классным завтра',
  'По будням в 8 зарядка',
  'Каждый день в 21 зарядка',
])('«%s»: quick replies mean what they say, at any hour around a month’s end', (phrase) => {
  for (const now of moments) {
    const { question, record } = questionTo(phrase, now);
    for (const { text, code } of clarificationQuickReplies(question, now, timeZone)) {
      const at = `${text}, said at ${now.toISOString()}`;
      const answered = withAnswer(record, question.field, heardAt(now, text));
      // An answer about the end of a series lands in the recurrence, any other in the start of the
      // record.
      const answer =
        question.field === 'seriesUntil' ? answered?.recurrence?.endsOn : answered?.startsAt;
      if (!answer) throw new Error(`${at} isn’t understood`);
      if (code.startsWith('t')) {
        const { hour, minute } = getZonedParts(answer, timeZone);
        // Hour and minute are joined into one number, so 9:05 gives 905, and a code with a leading
        // zero still matches after Number().
        expect(hour * 100 + minute, at).toBe(Number(code.slice(1)));
        expect(Date.parse(answer), at).toBeGreaterThan(now.getTime());
        // Choosing an hour must not move the record to another day.
        expect(dayKeyOfInstant(answer, { timeZone })).toBe(
          dayKeyOfInstant(record.startsAt ?? '', { timeZone }),
        );
      } else {
        expect(dayKeyOfInstant(answer, { timeZone }).replaceAll('-', ''), at).toBe(code.slice(1));
      }
    }
  }
});

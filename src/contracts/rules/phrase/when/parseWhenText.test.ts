/*
 * Pins down what `parseWhenText` returns for Russian phrases at fixed moments. Tables cover
 * ordinary days and times first, then single tests take the awkward cases: seconds, clock changes
 * and days out of range. Results are compared as wall time in the zone under test, so the
 * machine's own zone doesn't matter. A seeded random run at the end checks that the one expected
 * error is all that ever escapes.
 */
import { parseWhenText } from './parseWhenText';

const WEDNESDAY = { now: new Date('2025-03-05T07:00:30.500Z'), timeZone: 'Europe/Moscow' };
const MISSING = 'Стенного времени не существует в этой таймзоне';

/**
 * The Swedish locale prints «2025-03-06 09:00», the form used in the tables. Seconds are dropped,
 * so they need a test of their own.
 */
const local = (instant: Date, zone: string) =>
  new Intl.DateTimeFormat('sv-SE', {
    timeZone: zone,
    dateStyle: 'short',
    timeStyle: 'short',
  }).format(instant);

// Wednesday, 5 March 2025, 10:00 in Moscow.
test.each([
  ['завтра в 9:00', '2025-03-06 09:00', 'time date', ['завтра', 'в 9:00']],
  ['в 9:00', '2025-03-06 09:00', 'time', ['в 9:00']],
  ['в 11:00', '2025-03-05 11:00', 'time', ['в 11:00']],
  ['в среду', '2025-03-12 00:00', 'date', ['в среду']],
  ['в среду в 18:00', '2025-03-05 18:00', 'time date', ['в среду', 'в 18:00']],
  ['в среду в 9:00', '2025-03-12 09:00', 'time date', ['в среду', 'в 9:00']],
  ['в понедельник и среду', '2025-03-10 00:00', 'date', ['в понедельник и среду']],
  ['в субботу сдать отчёт за четверг', '2025-03-08 00:00', 'date', ['в субботу']],
  ['в следующее воскресенье', '2025-03-16 00:00', 'date', ['в следующее воскресенье']],
  ['сегодня', '2025-03-05 00:00', 'date', ['сегодня']],
  ['сегодня в 9:00', '2025-03-05 09:00', 'time date', ['сегодня', 'в 9:00']],
  ['через 2 часа в 9:00', '2025-03-05 12:00', 'time date', ['через 2 часа']],
  ['на выходных', '2025-03-08 00:00', 'date', ['на выходных']],
  ['в 24:00', '2025-03-06 00:00', 'time', ['в 24:00']],
  ['в 10.05', '2025-03-05 10:05', 'time', ['в 10.05']],
  ['Купить ЩЁТКУ Завтра Днём', '2025-03-06 13:00', 'time date', ['завтра', 'днем']],
])('«%s» starts at %s', (phrase, startsAt, found, fragments) => {
  // «в среду в 9:00», said on Wednesday at 10:00, has passed and moves 7 days to 12 March, while
  // 18:00 is still ahead and stays on 5 March.
  const parsed = parseWhenText(phrase, WEDNESDAY);
  expect(parsed && local(parsed.startsAt, 'Europe/Moscow')).toBe(startsAt);
  // Fragments come back normalised: «Днём» is expected as «днем».
  expect(parsed).toMatchObject({
    hasTime: found.includes('time'),
    hasDate: found.includes('date'),
    fragments,
    matchedText: fragments.join(' '),
  });
});

test('a phrase without a day or a time gives null', () => {
  expect(parseWhenText('позвонить маме', WEDNESDAY)).toBeNull();
});

test('a time relative to now keeps the seconds', () => {
  const parsed = parseWhenText('через 2 часа', WEDNESDAY);
  expect(parsed?.startsAt.toISOString()).toBe('2025-03-05T09:00:30.500Z');
});

test.each([
  ['2025-03-08T07:00:00Z', 'на выходных', '2025-03-08 00:00'],
  ['2025-03-08T07:00:00Z', 'на выходных в 9:00', '2025-03-09 09:00'],
  ['2025-03-09T07:00:00Z', 'на выходных в 9:00', '2025-03-15 09:00'],
])('at %s, «%s» starts at %s', (now, phrase, startsAt) => {
  // On Saturday at 10:00, 9:00 is over, so Sunday is next. On Sunday both days are over, which
  // leaves the 15th.
  const parsed = parseWhenText(phrase, { now, timeZone: 'Europe/Moscow' });
  expect(parsed && local(parsed.startsAt, 'Europe/Moscow')).toBe(startsAt);
});

test('a time that the clocks skip becomes the next one that exists', () => {
  // Berlin goes from 2:00 straight to 3:00 on 31 March 2024.
  const saturday = { now: '2024-03-30T11:00:00Z', timeZone: 'Europe/Berlin' };
  const parsed = parseWhenText('завтра в 2:30', saturday);
  expect(parsed && local(parsed.startsAt, 'Europe/Berlin')).toBe('2024-03-31 03:00');
});

test('a day without a midnight begins at its first existing hour', () => {
  const eve = { now: '2025-04-24T09:00:00Z', timeZone: 'Africa/Cairo' };
  const parsed = parseWhenText('купить торт завтра', eve);
  expect(parsed && local(parsed.startsAt, 'Africa/Cairo')).toBe('2025-04-25 01:00');
});

test('a day months ahead is found even if the current time does not exist on it', () => {
  // It is 2:30 in Berlin here, a time that 31 March lacks, so the current time must not be carried
  // over to the found day.
  const halfPastTwo = { now: '2024-01-31T01:30:00Z', timeZone: 'Europe/Berlin' };
  const parsed = parseWhenText('через 2 месяца', halfPastTwo);
  expect(parsed && local(parsed.startsAt, 'Europe/Berlin')).toBe('2024-03-31 00:00');
});

test.each(['через 3000000000 часов', 'через 99999999999999 дней', 'через 999999999 лет в 9'])(
  'a day out of range throws the expected error: %s',
  (phrase) => {
    // 3,000,000,000 hours are 1.08e16 ms, beyond the 8.64e15 that `Date` can hold.
    expect(() => parseWhenText(phrase, WEDNESDAY)).toThrow(new RangeError(MISSING));
  },
);

test('random input never throws anything but the error that callers expect', () => {
  const pieces =
    'через|2|31|0|99999999999999999999|дней|часов|недели|лет|в|до|конца|на|без|пяти|три|пол|второго|:|.|-|/|24:00|30|' +
    'следующую|прошлый|пятницу|вторник|первый|не|числа|-го|мая|февраля|завтра|выходных|вечера|ё|İ|ﬁ|👩‍👧|\u0000|\ud800|  ';
  const words = pieces.split('|');
  // The fixed seed makes every run try the same phrases, so a failure can be repeated. It must not
  // be 0, or each draw would be 0.
  let seed = 7;
  const random = (below: number) => {
    seed = (seed * 48271) % 2147483647;
    return seed % below;
  };
  // The bound is one past the last code point, and lone surrogates can be drawn too.
  const anyCharacter = () => String.fromCodePoint(random(0x110000));
  for (let count = 0; count < 10_000; count++) {
    const phrase = Array.from({ length: random(12) }, () =>
      random(4) ? words[random(words.length)] : anyCharacter(),
    ).join(random(3) ? ' ' : '');
    try {
      const parsed = parseWhenText(phrase, {
        now: '2024-03-30T01:30:00Z',
        timeZone: 'Europe/Berlin',
      });
      // Thrown inside the `try` on purpose: the `catch` compares it with the expected error, and
      // the test fails showing the phrase.
      if (parsed && Number.isNaN(parsed.startsAt.getTime())) throw new Error('invalid date');
    } catch (error) {
      expect(error, phrase).toEqual(new RangeError(MISSING));
    }
  }
});

/*
 * Feeds messages and whole reports to `scrubSentryEvent` and checks both what disappears and what
 * remains useful for finding an error. One test passes malformed fields, because the function must
 * still return a report then.
 */
import { scrubSentryEvent } from './scrubSentryEvent';

const id = 'cm5x1q8zk0000v8l4h2b7n3pd';

// `mytoken` stays because the key has to begin at a word boundary, and the upper-case id stays
// because ids are matched in lower case. The line of dashes shrinks from 438 to 391 characters
// through masking, so the limit of 400 cuts nothing from it.
test.each([
  [
    'https://api.telegram.org/bot123:AAbbCCddEEffGGhhIIjjKK/getMe',
    'https://api.telegram.org/bot:***/getMe',
  ],
  ['authorization failed: Bearer eyJhbGciOi.J9', 'authorization failed: Bearer ***'],
  ['{"token":"a b","name":"x"}', '{"token":***,"name":"x"}'],
  ['password = qwerty; retry', 'password = ***; retry'],
  ['mytoken=5', 'mytoken=5'],
  [`no record ${id}`, 'no record id:***'],
  [`no record ${id.toUpperCase()}`, `no record ${id.toUpperCase()}`],
  [`${'-'.repeat(380)} Bearer ${'x'.repeat(50)}`, `${'-'.repeat(380)} Bearer ***`],
  ['я'.repeat(500), 'я'.repeat(400)],
])('masking of the message «%s»', (message, masked) => {
  expect(scrubSentryEvent({ message }).message).toBe(masked);
});

test('personal data is removed from the report, and only the last 20 breadcrumbs stay', () => {
  // The index serves as the timestamp, which shows which breadcrumbs survive: 15 to 34. The last
  // one alone is a network call, so it is the one that may keep some of its data.
  const crumbs = Array.from({ length: 35 }, (_, timestamp) => ({
    category: timestamp === 34 ? 'fetch' : 'ui.click',
    timestamp,
    data: { method: 'GET', status_code: 500, url: `/events/${id}?from=today`, body: 'Анна' },
  }));
  const report = scrubSentryEvent({
    level: 'error',
    user: { email: 'anna@example.ru' },
    request: { cookies: 'a=b' },
    extra: { note: 'Анна' },
    contexts: { device: { name: 'Телефон Анны' }, runtime: { name: 'hermes' } },
    breadcrumbs: { values: crumbs },
    exception: {
      values: [
        {
          type: 'Error',
          value: 'secret: "x"',
          stacktrace: { frames: [{ filename: 'a.js', lineno: 3, context_line: 'Анна' }] },
        },
      ],
    },
  });
  // Searching the serialised report finds a leftover name at any depth, including its inflected
  // forms.
  expect(JSON.stringify(report)).not.toMatch(/Анн|anna|cookies/);
  expect(report).toMatchObject({
    level: 'error',
    contexts: { runtime: { name: 'hermes' } },
    exception: {
      values: [{ value: 'secret: ***', stacktrace: { frames: [{ filename: 'a.js', lineno: 3 }] } }],
    },
  });
  const { values } = report.breadcrumbs;
  expect(values.map(({ timestamp }) => timestamp)).toEqual(
    crumbs.slice(15).map((c) => c.timestamp),
  );
  expect(values[0]?.data).toBeUndefined();
  expect(values[19]?.data).toEqual({ method: 'GET', status_code: 500, url: '/events/id:***' });
});

// Breadcrumbs and contexts of a wrong type are dropped, while a null list of errors is left as it
// is.
test('fields of unexpected types cause no error', () => {
  expect(scrubSentryEvent({ breadcrumbs: 'x', contexts: 5, exception: { values: null } })).toEqual({
    exception: { values: null },
  });
});

/*
 * Checks how the route and the reminder's id are read from a payload, whether they are fields of
 * their own or inside the JSON text in `body`.
 */
import { notificationDeliveryId, notificationUrl } from './pushPayload';

// A field that is present wins even when it is empty, so `body` isn't consulted then. Broken JSON
// and the text `null` both give null instead of throwing.
test.each([
  ['a path', { url: '/today/42' }, '/today/42'],
  ['the payload as a text', { body: '{"url":"/chat"}' }, '/chat'],
  ['both: the field itself wins', { url: '/lists', body: '{"url":"/chat"}' }, '/lists'],
  ['a spoilt field hides the text', { url: '', body: '{"url":"/chat"}' }, null],
  ['the former address of the lists', { url: '/deeds?tab=notes' }, '/lists?tab=notes'],
  ['another site', { url: '//evil.example' }, null],
  ['an address', { url: 'https://evil.example' }, null],
  ['a text that is none', { body: '{"url":' }, null],
  ['a text of another kind', { body: 'null' }, null],
  ['no data', null, null],
])('the route in a notification’s data: %s', (_, data, url) => {
  expect(notificationUrl(data)).toBe(url);
});

test.each([
  [{ deliveryId: 'd1' }, 'd1'],
  [{ body: '{"deliveryId":"d2"}' }, 'd2'],
  [{ deliveryId: '' }, null],
  [{ deliveryId: 7 }, null],
])('the id of the reminder in %j', (data, id) => {
  expect(notificationDeliveryId(data)).toBe(id);
});

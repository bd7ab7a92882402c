import { nextAttempt } from './attempt';

const failed = { requestKey: 'old', title: 'Врач', startsAt: null };

test.each([
  ['the same record', 'Врач', 'old'],
  ['a changed record', 'Зубной', 'new'],
])('after a failure %s («%s») is sent with the %s request key', (_, title, requestKey) => {
  expect(nextAttempt({ ...failed, requestKey: 'new', title }, failed)).toEqual({
    ...failed,
    title,
    requestKey,
  });
});

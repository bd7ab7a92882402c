/*
 * Runs the reminder answer hook against a small in-memory service. The service is a list of due
 * reminders and a log of the answers it received. Answering takes a reminder off the list, so a
 * later look at the list shows what has been settled. The tests compare the log, whose order
 * matters, and the due reminders left in the cache or on the service.
 */
import { QueryClient } from '@tanstack/react-query';
import type { AppReminder } from '@/contracts/appReminders';
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { api } from '../api';
import { ApiError } from '../api/errors';
import { runHook } from '../testing/runHook';
import { useReminderAction } from './reminders';

vi.mock('../api');
vi.mock('../session/SessionProvider');

const service = vi.mocked(api);
const reminder = (id: string, eventId: string) => ({ id, eventId }) as AppReminder;
const [hourBefore, dayBefore, milk] = [
  reminder('an hour before', 'dentist'),
  reminder('a day before', 'dentist'),
  reminder('milk', 'milk'),
];

/** The reminders that are due on the service, and the answers that it got. */
let due: AppReminder[];
let answers: string[];
let client: QueryClient;

/**
 * Replaces the list instead of changing it, so an array already handed to the cache keeps its old
 * content.
 */
const take = async (_token: string, id: string, { action }: { action: string }) => {
  due = due.filter((one) => one.id !== id);
  answers.push(`${id}: ${action}`);
  return { result: 'acknowledged' as const };
};
const answer = (action: 'ack' | 'later' | 'done') =>
  runHook(client, useReminderAction).mutateAsync({ deliveryId: hourBefore.id, action });

beforeEach(() => {
  vi.resetAllMocks();
  vault.set('tamiro.session-token', 'token');
  client = new QueryClient();
  due = [hourBefore, dayBefore, milk];
  answers = [];
  // Reads `due` at each call, so a look after a lost response sees what `take` has removed.
  service.reminders.mockImplementation(async () => ({ reminders: due }));
  service.reminderAction.mockImplementation(take);
});

test.each([
  ['ack', ['a day before: ack', 'an hour before: ack']],
  ['later', ['a day before: ack', 'an hour before: later']],
  ['done', ['an hour before: done']],
] as const)('«%s» answers all due reminders of the record, and no others', async (action, sent) => {
  // Data written just now is younger than the hook's 60 seconds, so its `fetchQuery` uses this
  // list.
  client.setQueryData(['app-reminders', 'anna'], { reminders: due });
  await answer(action);
  expect(answers).toEqual(sent);
  // Nobody can answer them again during the refetch.
  expect(client.getQueryData(['app-reminders', 'anna'])).toEqual({ reminders: [milk] });
});

// The first request, for the day before, is carried out but its response is lost; the look finds
// that reminder gone. The second gets a 404, which also counts as settled, though it adds nothing
// to `answers`.
test('a reminder counts as answered after a lost response or a 404', async () => {
  service.reminderAction
    .mockImplementationOnce(async (...request) => {
      await take(...request);
      throw new ApiError(0, 'Нет связи');
    })
    .mockRejectedValueOnce(new ApiError(404, 'Этого напоминания уже нет'));
  await answer('later');
  expect(answers).toEqual(['a day before: ack']);
});

test('a reminder whose answer fails can be answered again', async () => {
  // This hits the first request, the one for the other reminder, so the tapped reminder isn't sent
  // yet and stays due.
  service.reminderAction.mockRejectedValueOnce(new ApiError(500, 'Сбой'));
  await expect(answer('later')).rejects.toThrow('Сбой');
  expect(due).toContain(hourBefore);
  await answer('later');
  expect(answers).toEqual(['a day before: ack', 'an hour before: later']);
});

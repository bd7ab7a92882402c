import { QueryClient } from '@tanstack/react-query';
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { api } from '../api';
import { runHook } from '../testing/runHook';
import { useReminderAction } from './reminders';

vi.mock('../api');
vi.mock('../session/SessionProvider');

const KEY = ['app-reminders', 'anna'];

test.each([
  ['later', ['a day before', 'milk']],
  ['ack', ['a day before', 'milk']],
  ['done', ['milk']],
] as const)('after «%s» nobody can answer the reminder again', async (action, left) => {
  vault.set('tamiro.session-token', 'token');
  vi.mocked(api).reminderAction.mockResolvedValue({ result: 'acknowledged' });
  const client = new QueryClient();
  client.setQueryData(KEY, {
    reminders: [
      { id: 'an hour before', eventId: 'dentist' },
      { id: 'a day before', eventId: 'dentist' },
      { id: 'milk', eventId: 'milk' },
    ],
  });
  await runHook(client, useReminderAction).mutateAsync({ deliveryId: 'an hour before', action });
  const { reminders } = Object(client.getQueryData(KEY));
  expect(reminders.map(({ id }: { id: string }) => id)).toEqual(left);
});

import { appRemindersResponseSchema } from '../../src/contracts/appReminders';
import type { createClient } from './client';

const TITLE = 'Выключить утюг';

/**
 * Gives the owner of the token a task with a reminder that is due now. Returns a function that
 * looks for this reminder among the due ones.
 */
export async function beReminded(client: ReturnType<typeof createClient>, token: string) {
  const inMinutes = (count: number) => new Date(Date.now() + count * 60_000).toISOString();
  await client.send('POST /calendar/families/demo-family/events', {
    token,
    body: {
      requestKey: `app-${'0'.repeat(32)}`,
      recordType: 'TASK',
      title: TITLE,
      startsAt: inMinutes(120),
      reminderOffsetsMin: [60],
    },
  });
  await client.itIs(inMinutes(61));
  return async () => {
    const route = 'GET /reminders';
    const { reminders } = await client.read(appRemindersResponseSchema, route, { token });
    return reminders.find(({ title }) => title === TITLE)?.id;
  };
}

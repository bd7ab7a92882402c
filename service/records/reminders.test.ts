/*
 * Runs a real service and talks to it over HTTP, checking the replies against the contract
 * schemas. The first test takes one reminder through its life, from due to put off to completed,
 * while its task is renamed, reassigned and left without a day. The second unpacks the exported
 * archive by hand and looks at the notes and the calendar in it.
 */
import { inflateRawSync } from 'node:zlib';
import {
  appReminderActionResponseSchema,
  appRemindersResponseSchema,
} from '@/contracts/appReminders';
import { calendarEntrySchema } from '@/contracts/calendar';
import { personalDataExportSchema } from '@/contracts/dataExport';
import { startService } from '../startService';
import { createClient } from '../testing/client';
import { FAMILY } from '../testing/demoOn';

test('a reminder appears when due, can be snoozed, and ends when its task is completed', async () => {
  const service = await startService({ testSwitches: true });
  const client = createClient(service.url);
  const token = await client.signIn();
  // Counted from the real time, not from the moved clock, so steps don't add up: `moveClock(92)`
  // after `moveClock(61)` means 92 minutes from now, not 153.
  const minutes = (count: number) => new Date(Date.now() + count * 60_000).toISOString();
  const moveClock = (count: number) => client.itIs(minutes(count));
  // With a start in 120 minutes, the offsets fall 1320 minutes ago and 60 minutes ahead. Only the
  // second can still come.
  const { id } = await client.read(
    calendarEntrySchema,
    'POST /calendar/families/demo-family/events',
    {
      token,
      body: {
        requestKey: `app-${'0'.repeat(32)}`,
        recordType: 'TASK',
        title: 'Выключить утюг',
        startsAt: minutes(120),
        reminderOffsetsMin: [1440, 60],
      },
    },
  );
  const due = async () => {
    const reply = await client.read(appRemindersResponseSchema, 'GET /reminders', { token });
    return reply.reminders.filter((reminder) => reminder.eventId === id);
  };

  // The reminder a day before was already over when the task was created.
  expect(await due()).toEqual([]);
  await moveClock(61);
  const [reminder] = await due();
  expect(reminder).toMatchObject({ title: 'Выключить утюг', status: 'PENDING' });

  const act = (action: string) =>
    client.read(
      appReminderActionResponseSchema,
      `POST /reminders/deliveries/${reminder?.id}/action`,
      { token, body: { action } },
    );
  expect((await act('later')).result).toBe('snoozed');
  expect(await due()).toEqual([]);
  // Put off at minute 61 by half an hour, it is due again at 91.
  await moveClock(92);
  expect(await due()).toHaveLength(1);
  const change = (body: object) =>
    client.send(`PATCH /calendar/families/demo-family/events/${id}`, { token, body });
  await change({ title: 'Выключить плиту' });
  expect(await due()).toMatchObject([{ title: 'Выключить плиту' }]);
  // Reassigned to somebody else, the task no longer reminds her.
  await change({ participantIds: ['demo-konstantin'] });
  expect(await due()).toEqual([]);
  // The stored reminder was only hidden while the task belonged to somebody else, so it needn't be
  // created again.
  await change({ participantIds: ['demo-anna'] });
  // Without a day, the task reminds nobody.
  await change({ startsAt: null });
  expect(await due()).toEqual([]);
  // The reminder's payload keeps the start that the task had when the reminder was created.
  await change({ startsAt: reminder?.startsAt });
  expect((await act('done')).result).toBe('completed');
  // Answering the same reminder twice is no error, and the second answer doesn't complete the task
  // again.
  expect((await act('done')).result).toBe('already_done');
  expect(await due()).toEqual([]);
  await service.stop();
});

test('the exported archive contains the member’s data in the expected format', async () => {
  const service = await startService();
  const client = createClient(service.url);
  const token = await client.signIn();
  const create = async (title: string, key: string) => {
    // 21:00 UTC on 7 March is midnight on 8 March in Moscow, hence the 20270308 expected in the
    // calendar.
    const fields = { startsAt: '2027-03-07T21:00:00.000Z', allDay: true };
    const body = { requestKey: `app-${key.repeat(32)}`, title, ...fields };
    return (await client.send(`POST ${FAMILY}/events`, { token, body })).body.id;
  };
  await create('Юбилей', 'a');
  // The inner `create` runs first, and its id goes into the path that cancels the record.
  await client.send(`POST ${FAMILY}/events/${await create('Пикник', 'b')}/cancel`, { token });

  const response = await fetch(`${service.url}/families/members/self/export/archive`, {
    headers: { Authorization: `Bearer ${token}` },
  });
  const archive = Buffer.from(await response.arrayBuffer());
  const read = (name: string) => {
    // A ZIP entry starts with 30 fixed bytes, followed by its name. The first match is the entry
    // itself, as the archive's directory comes at the end.
    const head = archive.indexOf(name) - 30;
    // Offset 26 holds the length of the name and offset 18 the packed size. For 'data.json', 9
    // bytes long, the data starts at `head` + 39. This counts on there being no extra field after
    // the name, and on the size standing in this header.
    const start = head + 30 + archive.readUInt16LE(head + 26);
    const packed = archive.subarray(start, start + archive.readUInt32LE(head + 18));
    // ZIP entries hold bare deflate data without a zlib header, so plain `inflateSync` would fail.
    return String(inflateRawSync(packed));
  };
  const data = personalDataExportSchema.parse(JSON.parse(read('data.json')));
  expect(data.notes.map((note) => note.text)).toContain('Код домофона у бабушки — 7314');

  const calendar = read('calendar.ics');
  // Calendar lines end with CRLF, and a whole day is written as a date without a time.
  expect(calendar).toContain('DTSTART;VALUE=DATE:20270308\r\nSUMMARY:Юбилей');
  expect(calendar).not.toContain('Пикник');
  await service.stop();
});

/*
 * Checks when a task that is missing from the list may be shown as gone, with the phone's clock
 * off in either direction. First a task is deleted before the list is fetched, so the note must
 * appear. Then a task is added while a fetch is under way, so the note must not appear in any
 * render.
 */
import type { QueryClient } from '@tanstack/react-query';
import { api } from '@/data/api';
import { newRequestKey } from '@/data/api/random';
import { TASKS_KEY } from '@/data/cache/keys';
import { chatHistoryKey } from '@/data/cache/kinds';
import { useChatHistory } from '@/data/chat/history';
import { flattenChatPages } from '@/data/chat/pages';
import { useTasks } from '@/data/records/tasks';
import { openPhone } from '@/data/testing/openPhone';
import { openScreen } from '@/data/testing/openScreen';
import { NOT_LISTED } from './messageNow';
import { useMessageNow } from './useMessageNow';

vi.mock('@/data/analytics/product');
vi.mock('@/data/session/SessionProvider');

const HOME = '/calendar/families/demo-family';
/**
 * Selects the list's queries, both to start a refetch and to see that none is running.
 */
const TASKS = { queryKey: [TASKS_KEY] };

/** Shows a message of the chat. Returns all notes that its task has had so far, the latest last. */
async function read(client: QueryClient, id: string) {
  const chat = openScreen(client, () => useChatHistory(true));
  // Throwing makes `waitFor` try again until the history has the message, and also narrows its
  // type.
  const message = await vi.waitFor(() => {
    const found = flattenChatPages(chat.now.data?.pages ?? []).find((entry) => entry.id === id);
    if (found?.kind !== 'assistant' || found.type !== 'assistant_message') throw new Error(id);
    return found;
  });
  // Each render adds to this array, also after `read` has returned, so callers can wait for later
  // notes.
  const notes: unknown[] = [];
  openScreen(client, () => {
    const [block] = useMessageNow(message).payload.blocks;
    if (block?.type === 'section') notes.push(block.lines[0]?.meta);
  });
  return notes;
}

test.each([
  ['ahead', '2025-03-03T06:00:00.000Z'],
  ['behind', '2099-03-02T06:00:00.000Z'],
])('on a phone whose clock is %s, only deleted tasks are off the list', async (_clock, now) => {
  const phone = await openPhone(now);
  onTestFinished(phone.close);
  const { client, member, talk } = phone;

  /** Тамиро lists a new task in the chat. */
  const tellOf = async (id: string) => {
    const task = { requestKey: newRequestKey(), recordType: 'TASK', title: id, startsAt: null };
    const { id: eventId } = await talk.call(`POST ${HOME}/events`, task);
    // Sent without a note, so any note seen later was added on the phone.
    const line = { time: null, text: id, eventId, done: false, checkable: true, meta: null };
    const blocks = [{ type: 'section', title: null, lines: [line] }];
    const payload = { kind: 'digest_evening', blocks, buttons: [] };
    await phone.giveChat({ entries: [{ id, type: 'assistant_message', payload }] });
    return eventId;
  };

  // `tellOf` runs first: the task is created and told in the chat, and only then deleted.
  await talk.call(`DELETE ${HOME}/events/${await tellOf('deleted')}`);
  // The first fetch of the list starts after the deletion, so it is newer than the message and
  // lacks the task.
  const today = phone.open(useTasks);
  await vi.waitFor(() => expect(today.now.isSuccess).toBe(true));
  const deleted = await read(client, 'deleted');
  await vi.waitFor(() => expect(deleted.at(-1)).toBe(NOT_LISTED));

  // A task is added while the list is on its way, and all later responses are lost.
  const { listTasks } = api;
  const request = vi.spyOn(api, 'listTasks').mockImplementationOnce(async (...by) => {
    // Answered before the task exists. The response is held back until the message about the task
    // is in the chat.
    const answer = await listTasks(...by);
    // Later fetches fail, so that no fresh list can replace the outdated one and hide a wrong
    // note.
    await phone.break({ path: `${HOME}/tasks`, status: 500, times: null });
    await tellOf('added');
    await client.invalidateQueries({ queryKey: chatHistoryKey(member.id) });
    return answer;
  });
  onTestFinished(() => request.mockRestore());
  await client.invalidateQueries(TASKS);
  const added = await read(client, 'added');
  await vi.waitFor(() => expect(client.isFetching(TASKS)).toBe(0));
  // The Set covers all renders: a note that showed up only briefly would add a second value. It
  // also fails if nothing was rendered.
  expect(new Set(added)).toEqual(new Set([null]));
});

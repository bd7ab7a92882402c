/*
 * Runs the hooks that change records against a mocked API and checks what surrounds each request:
 * which cached lists become outdated, in which order requests leave, and what happens if a record
 * is gone or a request is repeated. Each test gets a new QueryClient, filled beforehand with an
 * entry for each view. Several tests keep requests pending and settle them by hand, so that a
 * later change can be seen waiting.
 */
import { QueryClient } from '@tanstack/react-query';
import type { CalendarEntry } from '@/contracts/calendar';
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { reportProductAction } from '../analytics/product';
import { api } from '../api';
import { ApiError } from '../api/errors';
import { showActionToast } from '../stores/actionToast';
import { runHook } from '../testing/runHook';
import { useCancelEvent, useCreateEvent, useDeleteRecord, useUpdateEvent } from './calendar';
import { useClearBoughtPurchases, useUpdatePurchase } from './purchases';
import { useReminderAction } from './reminders';
import { useMoveTaskToPurchases, useSetTaskDone, useUpdateTask } from './tasks';

vi.mock('../analytics/product');
vi.mock('../api');
vi.mock('../session/SessionProvider');
vi.mock('../stores/actionToast');

const service = vi.mocked(api);
const VIEWS = [
  'calendar-events',
  'calendar-entry',
  'deeds-tasks',
  'deeds-purchases',
  'rewards',
  'app-reminders',
];

let client: QueryClient;

beforeEach(() => {
  // Clears the recorded calls but keeps mocked answers, so an answer set in one test is still
  // there in the next.
  vi.clearAllMocks();
  vault.set('tamiro.session-token', 'token');
  service.reminders.mockResolvedValue({ reminders: [] });
  client = new QueryClient();
  // Only a query that is already in the cache can be marked as outdated.
  for (const view of VIEWS) client.setQueryData([view, 'home', 'anna'], []);
});

/**
 * Keeps the order of `VIEWS`, so the expected lists must follow it too.
 */
const outOfDate = () =>
  VIEWS.filter((view) => client.getQueryState([view, 'home', 'anna'])?.isInvalidated);

const WITHOUT_PURCHASES = VIEWS.filter((view) => view !== 'deeds-purchases');

test.each<[string, () => Promise<unknown>, string[]]>([
  ['edited on its card', () => runHook(client, () => useUpdateEvent('tea')).mutateAsync({}), VIEWS],
  [
    'cancelled on its card',
    () => runHook(client, () => useCancelEvent('tea')).mutateAsync('one'),
    VIEWS,
  ],
  [
    'ticked in Lists',
    () => runHook(client, useSetTaskDone).mutateAsync({ eventId: 'tea', done: true }),
    WITHOUT_PURCHASES,
  ],
  [
    'edited in Lists',
    () => runHook(client, useUpdateTask).mutateAsync({ eventId: 'tea', patch: {} }),
    VIEWS,
  ],
  ['deleted', () => runHook(client, useDeleteRecord).mutateAsync('tea'), VIEWS],
  [
    'moved to the purchases',
    () => runHook(client, useMoveTaskToPurchases).mutateAsync('tea'),
    VIEWS,
  ],
  [
    'put off from a reminder',
    () => runHook(client, useReminderAction).mutateAsync({ deliveryId: '1', action: 'later' }),
    ['app-reminders'],
  ],
  [
    'done from a reminder',
    () => runHook(client, useReminderAction).mutateAsync({ deliveryId: '1', action: 'done' }),
    WITHOUT_PURCHASES,
  ],
])('a record %s invalidates every list that shows it', async (_name, change, expected) => {
  service.updateEvent.mockResolvedValue({} as never);
  // `useCancelEvent` takes `event` out of the answer and passes it to the open card, so a bare
  // `{}` would give it undefined.
  service.cancelEvent.mockResolvedValue({ event: {} } as never);
  await change();
  expect(outOfDate()).toEqual(expected);
});

test('changes of one record are sent in order and do not block other records', async () => {
  // Each request adds its own refusal here and stays pending until that is called.
  const refusals: (() => void)[] = [];
  service.updateEvent.mockImplementation(
    () => new Promise((_, refuse) => refusals.push(() => refuse(new ApiError(500, 'Сбой')))),
  );
  const sent = () => service.updateEvent.mock.calls.map(([, , id, { done }]) => `${id} ${done}`);
  const tick = runHook(client, useSetTaskDone).mutate;
  tick({ eventId: 'tea', done: true });
  tick({ eventId: 'tea', done: false });
  tick({ eventId: 'milk', done: true });
  // The second change of tea waits for the first one's answer; milk doesn't.
  await vi.waitFor(() => expect(sent()).toEqual(['tea true', 'milk true']));

  // `splice(0)` empties the list before refusing, so the request sent next is the only one left
  // for `pop`. A failed change still lets the next one go.
  for (const refuse of refusals.splice(0)) refuse();
  await vi.waitFor(() => expect(sent()).toEqual(['tea true', 'milk true', 'tea false']));
  refusals.pop()?.();
});

test.each([
  ['moved to the purchases', useMoveTaskToPurchases, 'moveTaskToPurchases'],
  ['deleted', useDeleteRecord, 'deleteEvent'],
] as const)('a task is %s only after its pending edit', async (_name, use, request) => {
  let answer = () => {};
  service.updateEvent.mockImplementation(
    () => new Promise((resolve) => (answer = () => resolve({} as never))),
  );
  runHook(client, useUpdateTask).mutate({ eventId: 'tea', patch: { description: 'Зелёный' } });
  await vi.waitFor(() => expect(service.updateEvent).toHaveBeenCalled());
  const { mutateAsync: remove } = runHook(client, () => use());
  const tea = remove('tea');
  // Waiting for milk proves that its removal isn't held up. Had tea's removal not waited for the
  // edit, the order below would begin with tea.
  await remove('milk');
  answer();
  await tea;
  expect(service[request].mock.calls.map(([, , id]) => id)).toEqual(['milk', 'tea']);
});

test('bought purchases are cleared after earlier ticks, even failed ones, and before later ones', async () => {
  const log: string[] = [];
  const answers = new Map<string, () => void>();
  service.updatePurchase.mockImplementation((_token, _family, id) => {
    log.push(id);
    const failure = new ApiError(500, 'Сбой');
    // Milk's tick will fail and the others succeed, but only once the test calls the stored
    // answer.
    return new Promise((resolve, reject) =>
      answers.set(id, () => (id === 'milk' ? reject(failure) : resolve(undefined))),
    );
  });
  service.clearBoughtPurchases.mockImplementation(async () => {
    log.push('clear');
    return { removed: 1 };
  });
  const { mutate: update } = runHook(client, useUpdatePurchase);
  const tick = (purchaseId: string) => update({ purchaseId, patch: { bought: true } });
  tick('milk');
  tick('bread');
  await vi.waitFor(() => expect(log).toEqual(['milk', 'bread']));
  // Soap is on the list although its tick comes later, and that tick has to wait for the clearing.
  runHook(client, useClearBoughtPurchases).mutate(['milk', 'bread', 'soap']);
  tick('soap');
  answers.get('milk')?.();
  // A turn of the event loop gives a clearing that waited only for milk the time to be sent. Bread
  // is still pending, so the log must stay as it was.
  await new Promise((resolve) => setTimeout(resolve));
  expect(log).toEqual(['milk', 'bread']);
  answers.get('bread')?.();
  await vi.waitFor(() => expect(log).toEqual(['milk', 'bread', 'clear', 'soap']));
  answers.get('soap')?.();
});

test.each<[string, object, boolean]>([
  ['ticked', { bought: true }, false],
  ['cleared', { details: null, description: null }, false],
  ['renamed', { title: 'Кефир' }, true],
  ['described', { details: '2 л', description: '2 л' }, true],
])(
  '%s after another phone has deleted it, a record shows an error only if text is lost',
  async (...given) => {
    const [, patch, isTold] = given;
    const gone = new ApiError(404, 'Такой записи нет');
    service.updateEvent.mockRejectedValue(gone);
    service.updatePurchase.mockRejectedValue(gone);
    const edit = runHook(client, useUpdateTask).mutateAsync({ eventId: 'tea', patch });
    // The task's edit resolves to null if nothing is lost, otherwise it rejects.
    expect(await edit.catch(() => 'told')).toBe(isTold ? 'told' : null);
    await runHook(client, useUpdatePurchase).mutateAsync({ purchaseId: 'milk', patch });
    // The purchase's edit mustn't reject even with lost text, and both edits together show just
    // one toast.
    expect(showActionToast).toHaveBeenCalledTimes(isTold ? 1 : 0);
  },
);

test('a new record whose request is repeated is reported once to the analytics', async () => {
  const create = runHook(client, useCreateEvent).mutateAsync;
  // The same `requestKey` in both calls marks the second one as a repeat, not as another task
  // called «Чай».
  const record = { requestKey: 'app-1', recordType: 'TASK' as const, title: 'Чай', startsAt: null };
  service.createEvent.mockResolvedValue({ title: 'Чай', startsAt: null } as CalendarEntry);
  await create(record);
  await create(record);
  expect(reportProductAction).toHaveBeenCalledExactlyOnceWith(
    { event: 'record_created', kind: 'task' },
    undefined,
  );
});

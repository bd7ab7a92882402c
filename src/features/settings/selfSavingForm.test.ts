/*
 * Checks how the self-saving form decides what to send, when to send it and what happens to edits
 * when a request fails. Most tests use `openForm`, which records each request and lets the test
 * accept or refuse it, so edits can be made while a save is still running. The last test uses a
 * sender that answers by itself.
 */
import { createSelfSavingForm, type FormOptions } from './selfSavingForm';

const HOME = { name: 'Соколовы', timezone: 'Europe/Moscow' };
const OMSK = 'Asia/Omsk';
/**
 * One shared object, so `toBe` can tell that the form passes on the very failure it got.
 */
const NO_ANSWER = new Error();

/** The requests stay pending until the test answers them. */
function openForm(options: Partial<FormOptions<typeof HOME>> = {}) {
  const requests: Partial<typeof HOME>[] = [];
  // One entry for each request, oldest first. Answering takes the entry out, so `agree` and
  // `refuse` apply to the oldest request still open.
  const answers: PromiseWithResolvers<void>[] = [];
  const form = createSelfSavingForm(HOME, {
    send(news) {
      requests.push(news);
      const answer = Promise.withResolvers<void>();
      answers.push(answer);
      return answer.promise;
    },
    ...options,
  });
  // A timer fires only after the promise callbacks that are already queued, so the form has
  // reacted to an answer by the time this resolves.
  const settle = () => new Promise((done) => setTimeout(done));

  return {
    ...form,
    requests,
    // What the fields display: stored values with the local edits on top. It starts from `HOME`,
    // so values taken over by `follow` don't appear here.
    shown: () => ({ ...HOME, ...form.state.get().edits }),
    /** Edits and leaves the field. */
    change: async (edits: Partial<typeof HOME>) => {
      // The save isn't awaited, since its promise resolves only after the request is answered, and
      // the test does that later.
      form.edit(edits);
      form.save();
      await settle();
    },
    agree: async () => {
      answers.shift()?.resolve();
      await settle();
    },
    refuse: async () => {
      answers.shift()?.reject(NO_ANSWER);
      await settle();
    },
  };
}

// The last column is the expected request: `null` means exactly the edits, `undefined` means that
// nothing is sent.
test.each([
  ['a new name, tidied', { name: '  Дом ' }, { name: 'Дом' }],
  ['another zone alone', { timezone: OMSK }, { timezone: OMSK }],
  ['a name that nobody left yet goes along', { name: 'Дом', timezone: OMSK }, null],
  ['the same name', { name: 'Соколовы ' }, undefined],
  ['no name', { name: ' ' }, undefined],
])('what is sent: %s', async (_case, edits, sent = undefined) => {
  const form = openForm({ givesWay: true });
  await form.change(edits);
  expect(form.requests).toEqual(sent === undefined ? [] : [sent ?? edits]);
});

test('one request at a time, each with the fields that still differ', async () => {
  const form = openForm();
  await form.change({ name: 'Дом' });
  // The first request is still open, so this change has to wait. The name is stored once that
  // request succeeds, which leaves only the zone for the second one.
  await form.change({ timezone: OMSK });
  expect(form.requests).toEqual([{ name: 'Дом' }]);
  expect(form.state.get().isSaving).toBe(true);
  await form.agree();
  expect(form.requests).toEqual([{ name: 'Дом' }, { timezone: OMSK }]);
  await form.agree();
  expect(form.state.get()).toEqual({ edits: {}, isSaving: false, failure: null });
});

test('text typed during a save stays, and is sent only after leaving the field', async () => {
  const form = openForm();
  await form.change({ name: 'Дом' });
  form.edit({ name: 'Дом на го' });
  await form.agree();
  expect(form.shown().name).toBe('Дом на го');
  // The answer to «Дом» doesn't send the longer text, because the field hasn't been left since.
  expect(form.requests).toHaveLength(1);
  // This was the initial name, but the service has another one by now.
  await form.change({ name: 'Соколовы' });
  expect(form.requests[1]).toEqual({ name: 'Соколовы' });
});

test('a field without local edits is not sent, so changes from other phones stay', async () => {
  const form = openForm();
  await form.change({ name: 'Дом' });
  await form.agree();
  // The name has no local edit any more, so the other phone's value is simply taken over.
  form.follow({ ...HOME, name: 'Соколята' });
  await form.change({ timezone: OMSK });
  expect(form.requests[1]).toEqual({ timezone: OMSK });
});

describe('a save that fails', () => {
  test.each([
    [true, 'Соколовы'],
    [false, 'Дом'],
  ])('resets the field to the stored value: %s', async (givesWay, name) => {
    const form = openForm({ givesWay });
    await form.change({ name: 'Дом' });
    await form.refuse();
    expect(form.shown().name).toBe(name);
    expect(form.state.get()).toMatchObject({ isSaving: false, failure: NO_ANSWER });
    // Leaves a field without a new edit. A reverted name leaves nothing to send, so it stays at
    // one request, while a name that was kept still differs from the stored one and is sent again.
    await form.change({});
    expect(form.requests).toHaveLength(givesWay ? 1 : 2);
  });

  test('is retried with the next request, and the field keeps its text meanwhile', async () => {
    const form = openForm({ givesWay: true });
    await form.change({ name: 'Дом' });
    // This save is already waiting when the first one fails. That is why the name isn't reverted
    // despite `givesWay`, and why the second request carries both fields.
    await form.change({ timezone: OMSK });
    await form.refuse();
    expect(form.shown()).toEqual({ name: 'Дом', timezone: OMSK });
    expect(form.requests[1]).toEqual({ name: 'Дом', timezone: OMSK });
    await form.agree();
    expect(form.state.get().failure).toBeNull();
  });

  test.each([
    ['what is stored tells that the change had arrived', { ...HOME, name: 'Дом' }, null],
    ['somebody else has changed another field', { ...HOME, timezone: OMSK }, NO_ANSWER],
  ])('%s', async (_case, latest, failure) => {
    const form = openForm();
    await form.change({ name: 'Дом' });
    await form.refuse();
    // In the first case the stored name now equals the edit, so nothing is unsaved and the failure
    // goes. In the second the name still differs, so the failure stays.
    form.follow(latest);
    expect(form.state.get().failure).toBe(failure);
  });

  test('is cleared when the old value is entered again', async () => {
    const form = openForm();
    await form.change({ name: 'Дом' });
    await form.refuse();
    // The name equals the stored one again, so this save has nothing to send and only clears the
    // failure.
    await form.change({ name: 'Соколовы' });
    expect(form.requests).toHaveLength(1);
    expect(form.state.get().failure).toBeNull();
  });

  test('keeps the text that was typed since', async () => {
    const form = openForm({ givesWay: true });
    await form.change({ name: 'Дом' });
    // The field no longer holds the text that was sent, so the refusal of «Дом» doesn't touch it.
    form.edit({ name: 'Домик' });
    await form.refuse();
    expect(form.shown().name).toBe('Домик');
  });
});

test('several changes during a save are combined into one more request', async () => {
  const requests: unknown[] = [];
  const form = createSelfSavingForm(
    { name: 'Анна', aliases: ['мама', 'Аня, Анюта'] },
    { send: async (...sent) => requests.push(sent) },
  );
  // The first pass starts a request at once. The second and third only replace the waiting edits,
  // so «Нюша» is never sent on its own.
  for (const word of ['мамуля', 'Нюша', 'Аннушка']) {
    form.edit({ name: '', aliases: ['Аня, Анюта', word] });
    form.save();
  }
  await vi.waitFor(() => expect(form.state.get().isSaving).toBe(false));
  const shown = (word: string) => ({ name: '', aliases: ['Аня, Анюта', word] });
  // The first argument leaves out the empty name, while the second holds all values as the form
  // showed them.
  expect(requests).toEqual(
    ['мамуля', 'Аннушка'].map((word) => [{ aliases: shown(word).aliases }, shown(word)]),
  );
  // The emptied name is still there to be filled in.
  expect(form.state.get().edits).toEqual({ name: '' });
});

/*
 * Follows voice recordings from the first press to the delivered message, on a simulated
 * microphone, disk and clock. The microphone object is shared by the tests: it counts open
 * recordings, remembers whether recording is allowed, and lets a test run code before a chosen
 * device step to break or delay it. Most cases are about overlap, where a row closes or a new take
 * begins while an older step is still pending. The clean-up then proves that nothing was left
 * behind.
 */
import { trackUsage } from '@/data/analytics/usage';
import { beginEpoch } from '@/data/api/epoch';
import { ApiError } from '@/data/api/errors';
import { disk } from '@/data/platform/__mocks__/fileSystem';
import { mic } from '@/data/platform/__mocks__/microphone';
import { hideActionToast, useActionToast } from '@/data/stores/actionToast';
import { createQueryClient } from '@/data/sync/queryClient';
import { runHook } from '@/data/testing/runHook';
import type { SendMedia } from '../sendMediaOnce';
import { createRecorder } from './createRecorder';

// Replaced by a mock so that tests can check which events are reported, and how often.
vi.mock('@/data/analytics/usage');

const send = vi.fn<SendMedia>();
let recorder: ReturnType<typeof createRecorder>;

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  hideActionToast();
  disk.clear();
  // Drops device hooks that an earlier test left in place, such as a step that keeps failing.
  Object.assign(mic, { isGranted: true, metering: -20, before: {} });
  send.mockReset().mockResolvedValue({ messageId: 'm1' });
  recorder = createRecorder(send);
});

// However a take ends, the microphone is released, and no file and no timer is left.
afterEach(async () => {
  // A refused recording keeps its file for a retry, either in the row or behind the toast. Both
  // are ended here, and the pause lets their deletions finish before anything is counted. The real
  // clock returns last, because the timer count needs the fake one.
  recorder.idle();
  hideActionToast();
  await pass(0);
  expect(mic).toMatchObject({ open: 0, allowsRecording: false });
  expect([...disk.keys()]).toEqual([]);
  expect(vi.getTimerCount()).toBe(0);
  vi.useRealTimers();
});

/**
 * Moves the fake clock and lets promises settle along the way. With 0 it only lets pending work
 * finish.
 */
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);
const state = () => recorder.state.get();
const sent = () => send.mock.calls.map(([message]) => message);
const toast = () => runHook(createQueryClient(), useActionToast);
const REFUSAL = new ApiError(503, 'Сервис отдыхает');

/**
 * Throws instead of returning, so it can take the place of a hook for any device step.
 */
function broken(): never {
  throw new Error('broken');
}

/**
 * begin() is not awaited, so a test can act while the start is still held up. Called during
 * another take, it starts a new one in its place.
 */
async function speak(ms: number) {
  recorder.begin();
  await pass(ms);
}

/** Blocks the next call of a device step until the returned function is called. */
function hold(step: keyof typeof mic.before) {
  const { promise, resolve } = Promise.withResolvers<void>();
  // The hook removes itself when it is reached, so a second take passes the same step freely while
  // the first is still waiting.
  mic.before[step] = () => {
    delete mic.before[step];
    return promise;
  };
  return async () => {
    resolve();
    await pass(0);
  };
}

/** A take whose row closes while it is being sent. */
async function leaveWhileSending() {
  const answer = Promise.withResolvers<{ messageId: string }>();
  send.mockReturnValueOnce(answer.promise);
  await speak(2000);
  const result = recorder.finish();
  // Lets the stop finish and the upload begin. Closing the row any sooner would cancel the take
  // instead of leaving an upload behind.
  await pass(0);
  recorder.idle();
  await pass(0);
  // The running upload still needs the file, so closing the row must not delete it.
  expect(disk.size).toBe(1);
  return { answer, result };
}

// Lengths are rounded to the nearest second, with halves going up. 499 ms gives 0 and is dropped,
// while 500 ms already counts as one second.
test.each([
  [499, []],
  [500, [1]],
  [1499, [1]],
  [1500, [2]],
])('%i ms of speech are sent as %j seconds', async (ms, seconds) => {
  await speak(ms);
  expect((await recorder.finish()).kind).toBe(seconds.length ? 'sent' : 'discarded');
  expect(sent().map(({ payload }) => payload.durationSec)).toEqual(seconds);
});

test('two quick presses send once, and the file is deleted after the upload', async () => {
  await speak(3000);
  // The second press joins the first and gets the same result instead of starting another upload.
  const results = await Promise.all([recorder.finish(), recorder.finish()]);
  expect(results[1]).toEqual({ kind: 'sent', messageId: 'm1' });
  expect(sent()).toEqual([
    {
      payload: {
        externalId: expect.stringMatching(/^app-[0-9a-f]{16}$/),
        kind: 'voice',
        durationSec: 3,
      },
      media: { uri: expect.any(String), name: `voice-${Date.now()}.m4a`, mimeType: 'audio/m4a' },
    },
  ]);
  // The status stays at sending even after a success, until the row closes.
  expect(state().status).toBe('sending');
  expect(disk.size).toBe(0);
});

test('the loudness updates ten times a second, the screens re-render once a second', async () => {
  await speak(0);
  const redraw = vi.fn();
  // Subscribed after the start, so only the updates made while recording are counted.
  recorder.state.subscribe(redraw);
  mic.metering = -7;
  await pass(100);
  expect(recorder.metering.get()).toBe(-7);
  // 1100 ms have passed in total. The loudness was read on the way, but the shown length changed
  // once, at 1000 ms.
  await pass(1000);
  expect(redraw).toHaveBeenCalledTimes(1);
  expect(state().durationMs).toBe(1000);
});

test('a failed reading at the end does not shorten the recording', async () => {
  await speak(300_000);
  // The reading fails only at the very end, so the length known until then has to be used.
  mic.before.read = broken;
  await recorder.finish();
  expect(sent()[0]?.payload.durationSec).toBe(300);
});

describe('starting', () => {
  test('the microphone stays closed until the screen reader has finished speaking', async () => {
    // The second argument answers whether to wait for a screen reader. If so, begin() stops at
    // waiting, and open() has to be called before the microphone starts.
    recorder = createRecorder(send, () => true);
    await speak(2000);
    expect(state().status).toBe('waiting');
    expect(mic).toMatchObject({ open: 0, allowsRecording: false });

    // Pressed too early, «Готово» has nothing to send.
    expect(await recorder.finish()).toEqual({ kind: 'discarded' });
    recorder.idle();
    // The signal arrives after the row has closed and must not open the microphone for nobody.
    recorder.open();
    await pass(0);
    expect(state().status).toBe('idle');

    await speak(2000);
    recorder.open();
    // Two seconds of waiting and one of recording are sent as 1, because the length counts from
    // open().
    await pass(1000);
    await recorder.finish();
    expect(sent()[0]?.payload.durationSec).toBe(1);
  });

  test('after a refusal the microphone permission is requested again', async () => {
    mic.isGranted = false;
    await speak(0);
    expect(state()).toMatchObject({ status: 'error', permissionError: expect.any(String) });
    expect(await recorder.finish()).toEqual({ kind: 'discarded' });

    // Permission given in the meantime is noticed by simply beginning again, which also clears the
    // old message.
    mic.isGranted = true;
    await speak(0);
    expect(state()).toMatchObject({ status: 'recording', permissionError: null });
  });

  // Whichever step throws, the device must be released and recording mode switched off. A
  // technical failure is kept apart from a refused permission.
  test.each(['permission', 'mode', 'prepare', 'record'] as const)('%s fails', async (step) => {
    mic.before[step] = broken;
    await speak(0);
    expect(state()).toMatchObject({ status: 'error', startError: true, permissionError: null });
    expect(mic).toMatchObject({ open: 0, allowsRecording: false });
  });

  describe.each(['permission', 'mode', 'prepare'] as const)('while %s is awaited', (step) => {
    test('a closed panel stays closed', async () => {
      const answer = hold(step);
      await speak(0);
      // Finishing has nothing to send yet and leaves the start running. It takes idle() to abandon
      // it.
      expect(await recorder.finish()).toEqual({ kind: 'discarded' });
      expect(state().status).toBe('preparing');
      recorder.idle();
      await answer();
      expect(state().status).toBe('idle');
      // A take that never began recording is not reported as started.
      expect(trackUsage).not.toHaveBeenCalled();
    });

    test('the late result does not affect the next recording', async () => {
      const answer = hold(step);
      await speak(0);
      // Starts a second take while the first still waits at its step. Only the first is held, so
      // this one records at once.
      await speak(1000);
      await answer();
      // The first take's late answer must neither open a second recording nor switch off the mode
      // that the second one needs.
      expect(mic).toMatchObject({ open: 1, allowsRecording: true });
      await pass(1000);
      await recorder.finish();
      expect(sent()[0]?.payload.durationSec).toBe(2);
    });
  });
});

describe('stopping', () => {
  test('recording stops after ten minutes and waits to be sent, as 600 seconds at most', async () => {
    // Stops 100 ms short of the limit. The clock then jumps by 900 ms without a timer firing, so
    // the next reading falls beyond 600,000 ms and has to be capped.
    await speak(599_900);
    // The phone was busy, and the next reading comes late.
    vi.setSystemTime(Date.now() + 900);
    await pass(60_000);
    // The status remains recording although the microphone is closed. Only the separate flag tells
    // that the take is complete and waits for a press.
    expect(state()).toMatchObject({ status: 'recording', stoppedReady: true, durationMs: 600_000 });
    expect(mic).toMatchObject({ open: 0, allowsRecording: false });
    expect(send).not.toHaveBeenCalled();

    await recorder.finish();
    expect(sent()[0]?.payload.durationSec).toBe(600);
  });

  test('a recording discarded after a refused upload is tracked as cancelled', async () => {
    send.mockRejectedValue(REFUSAL);
    await speak(2000);
    await recorder.finish();
    recorder.cancel();
    expect(trackUsage).toHaveBeenLastCalledWith('voice_cancelled');
  });

  test('cancelling at the time limit is tracked once', async () => {
    await speak(600_000);
    // Cancelling leaves the status alone but marks the take as over: a second cancel, a finish and
    // the closing of the row add no further event.
    recorder.cancel();
    recorder.cancel();
    expect(state().status).toBe('recording');
    expect(await recorder.finish()).toEqual({ kind: 'discarded' });
    recorder.idle();
    expect(vi.mocked(trackUsage).mock.calls).toEqual([['voice_started'], ['voice_cancelled']]);
  });

  // Below half a second there was nothing worth sending, so the failed stop is ignored. At 500 ms
  // a real recording is lost, and that is shown. At the limit the stop has already failed by
  // itself, so the later press finds nothing to send.
  test.each([
    [499, 'discarded', 'recording'],
    [500, 'error', 'error'],
    [600_000, 'discarded', 'error'],
  ])('a stop that fails after %i ms: %s, status %s', async (ms, kind, status) => {
    mic.before.stop = broken;
    await speak(ms);
    expect(await recorder.finish()).toEqual({ kind });
    expect(state()).toMatchObject({ status, stopError: status === 'error' });
    expect(send).not.toHaveBeenCalled();
  });

  test('a recording cancelled while stopping is not sent, not even with the next one', async () => {
    const stopped = hold('stop');
    await speak(2000);
    const result = recorder.finish();
    // Beginning again abandons the take whose stop is still pending.
    await speak(0);
    await stopped();
    expect(await result).toEqual({ kind: 'discarded' });
    expect(state().status).toBe('recording');
    // The old take's stop completes after the new one has started, and must not take recording
    // mode away from it.
    expect(mic.allowsRecording).toBe(true);
    expect(send).not.toHaveBeenCalled();
  });
});

describe('sending', () => {
  test('a retry keeps its key but has a new file name, and 409 means delivered', async () => {
    send.mockRejectedValueOnce(REFUSAL).mockRejectedValueOnce(new ApiError(409, 'Уже пришло'));
    await speak(2000);
    expect(await recorder.finish()).toEqual({ kind: 'error' });
    // Waiting after the refusal does not lengthen the take. It also moves the clock, so the
    // retry's file name, which contains the time, differs.
    await pass(5000);
    expect(state()).toMatchObject({ sendErrorMessage: 'Сервис отдыхает', durationMs: 2000 });
    expect(disk.size).toBe(1);

    // A duplicate answer means that an earlier request got through. The id is null because that
    // request's response never came back.
    expect(await recorder.finish()).toEqual({ kind: 'sent', messageId: null });
    await speak(2000);
    await recorder.finish();
    const [first, again, next] = sent();
    expect(again?.payload).toEqual(first?.payload);
    expect(again?.media.name).not.toBe(first?.media.name);
    expect(next?.payload.externalId).not.toBe(first?.payload.externalId);
  });

  test('discarding a refused recording deletes its file', async () => {
    send.mockRejectedValueOnce(REFUSAL);
    await speak(2000);
    await recorder.finish();
    recorder.idle();
    expect(await recorder.finish()).toEqual({ kind: 'discarded' });
    // The refusal was already visible in the open row, so no toast offers the recording again.
    expect(toast()).toBeNull();
  });

  test('an upload that succeeds after its row has closed still returns its result', async () => {
    const { answer, result } = await leaveWhileSending();
    answer.resolve({ messageId: 'late' });
    expect(await result).toEqual({ kind: 'sent', messageId: 'late' });
    // The late success reaches the caller but does not bring the closed row back to life.
    expect(state().status).toBe('idle');
  });

  test('an upload that fails after its row has closed can be retried until it succeeds', async () => {
    const { answer, result } = await leaveWhileSending();
    // A new take is running when the old upload fails. The old error must go to the toast and not
    // appear in the new recording.
    await speak(0);
    answer.reject(REFUSAL);
    await result;
    expect(state()).toMatchObject({ status: 'recording', sendErrorMessage: null });
    recorder.idle();

    send.mockRejectedValueOnce(REFUSAL);
    // The first retry is refused and offers itself again, with the file still kept. The second
    // succeeds.
    for (const text of ['Голосовое не отправилось', 'Отправлено']) {
      expect(disk.size).toBe(1);
      await toast()?.action?.run();
      expect(toast()?.text).toBe(text);
    }
    // The first attempt and both retries carry the same key and length, so the service can
    // recognise a repeat.
    expect(sent().map(({ payload }) => payload)).toEqual(Array(3).fill(sent()[0]?.payload));
  });

  // An offer nobody took must still give up its file when the toast goes. After a change of
  // session no offer appears, and the file must be deleted all the same.
  test.each([
    ['goes with an offer that nobody took', () => {}, 'Голосовое не отправилось'],
    ['is not offered to whoever signed in since', beginEpoch, undefined],
  ])('a failed recording %s', async (_name, meanwhile, text) => {
    const { answer, result } = await leaveWhileSending();
    meanwhile();
    answer.reject(REFUSAL);
    await result;
    expect(toast()?.text).toBe(text);
  });
});

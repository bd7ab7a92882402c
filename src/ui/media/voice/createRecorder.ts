import { MAX_VOICE_DURATION_SEC } from '@/contracts/chat/constants';
import { trackUsage } from '@/data/analytics/usage';
import { sessionEpoch } from '@/data/api/epoch';
import { apiErrorMessage } from '@/data/api/errors';
import { markVoiceUsed } from '@/data/hints/store';
import { createStore } from '@/data/stores/createStore';
import type { SendMedia } from '../sendMediaOnce';
import { MICROPHONE_REFUSED, RECORDER_IDLE, type RecorderState } from './recorderState';
import { offerToSendAgain, sendRecording } from './sendRecording';
import { createTake, type Recording, type Take } from './take';

const SHORTEST_MS = 500;
const LONGEST_MS = MAX_VOICE_DURATION_SEC * 1000;
const READ_EVERY_MS = 100;

/** `messageId` is null if an earlier request had already delivered the message. */
export type FinishResult =
  { kind: 'sent'; messageId: string | null } | { kind: 'discarded' } | { kind: 'error' };

export type Recorder = ReturnType<typeof createRecorder>;

/**
 * Records one take at a time and sends it to the chat. The device and the service may respond late,
 * so after every `await` a step checks whether its take is still the current one.
 *
 * If `hasScreenReader`, a take waits for `open`: first the screen reader says which button ends it.
 */
export function createRecorder(send: SendMedia, hasScreenReader = () => false) {
  const state = createStore(RECORDER_IDLE);
  /** Not part of `state`: it changes ten times a second and must not re-render anything. */
  const metering = createStore<number | null>(null);
  let current: Take | null = null;
  let finishing: Promise<FinishResult> | null = null;
  let open = () => {};
  let readings: ReturnType<typeof setInterval> | undefined;

  const show = (change: Partial<RecorderState>) => state.set({ ...state.get(), ...change });

  async function start(take: Take) {
    const isAllowed = await take.start(() => untilRead(take)).catch(() => null);
    if (take !== current) return;
    if (isAllowed === null) return show({ status: 'error', startError: true });
    if (!isAllowed) return show({ status: 'error', permissionError: MICROPHONE_REFUSED });

    show({ status: 'recording' });
    trackUsage('voice_started');
    markVoiceUsed();
    readings = setInterval(() => listen(take), READ_EVERY_MS);
    listen(take);
  }

  async function untilRead(take: Take) {
    if (take !== current || !hasScreenReader()) return;
    show({ status: 'waiting' });
    await new Promise<void>((resolve) => {
      open = resolve;
    });
  }

  function listen(take: Take) {
    const reading = take.read();
    metering.set(reading.metering);
    const durationMs = Math.min(Math.floor(reading.lengthMs / 1000) * 1000, LONGEST_MS);
    if (durationMs !== state.get().durationMs) show({ durationMs });
    if (durationMs === LONGEST_MS) void stopAtLimit(take);
  }

  function stopListening() {
    clearInterval(readings);
    metering.set(null);
  }

  async function stopAtLimit(take: Take) {
    stopListening();
    const recording = await take.stop();
    if (take !== current) return;
    show(recording ? { stoppedReady: true } : { status: 'error', stopError: true });
  }

  async function stopAndSend(take: Take): Promise<FinishResult> {
    stopListening();
    const recording = await take.stop();
    if (take !== current || take.read().lengthMs < SHORTEST_MS) return { kind: 'discarded' };
    if (recording) return deliver(take, recording);
    show({ status: 'error', stopError: true });
    return { kind: 'error' };
  }

  async function deliver(take: Take, recording: Recording): Promise<FinishResult> {
    const epoch = sessionEpoch();
    show({ status: 'sending', stoppedReady: false, sendErrorMessage: null });
    try {
      return { kind: 'sent', messageId: await sendRecording(send, recording) };
    } catch (error) {
      if (take === current) {
        finishing = null;
        show({ status: 'error', sendErrorMessage: apiErrorMessage(error) });
      } else {
        offerToSendAgain(send, recording, epoch);
      }
      return { kind: 'error' };
    }
  }

  /** A request can't be taken back: the file stays until the request has ended. */
  function letGo() {
    if (state.get().status !== 'sending') current?.drop();
    current = null;
    finishing = null;
    stopListening();
  }

  /** Abandons the take. The status stays as it is until `idle` changes it. */
  function cancel() {
    const { status, sendErrorMessage } = state.get();
    if (current && (status === 'recording' || sendErrorMessage)) trackUsage('voice_cancelled');
    letGo();
  }

  return {
    state,
    metering,
    cancel,

    /** Abandons any other take and starts a new one. */
    begin() {
      letGo();
      current = createTake();
      state.set({ ...RECORDER_IDLE, status: 'preparing' });
      void start(current);
    },

    /** Opens the microphone for a take that is "waiting". */
    open: () => open(),

    /** Stops and sends. After a failed request it sends the same take again. */
    async finish(): Promise<FinishResult> {
      const { status, sendErrorMessage } = state.get();
      if (current && (status === 'recording' || sendErrorMessage)) {
        finishing ??= stopAndSend(current);
      }
      return finishing ?? { kind: 'discarded' };
    },

    idle() {
      const { status } = state.get();
      if (status === 'recording') cancel();
      else letGo();
      if (status !== 'idle') show({ status: 'idle', stoppedReady: false });
    },
  };
}

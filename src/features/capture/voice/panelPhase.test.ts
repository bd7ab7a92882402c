/*
 * Checks that the large panel and the inline row describe the same recorder state in the same
 * words. Their phases may differ: a failed start or stop is 'startError' in the panel but 'idle'
 * in the row.
 */
import { inlineCaption, inlinePhase } from '@/ui/media/voice/inlineVoice';
import { RECORDER_IDLE, type RecorderState } from '@/ui/media/voice/recorderState';
import { panelMessage, panelPhase } from './panelPhase';

test.each<[Partial<RecorderState>, panel: string, row: string, words: string]>([
  [{ status: 'preparing' }, 'preparing', 'preparing', 'Включаю микрофон'],
  [{ status: 'recording', stoppedReady: true }, 'limit', 'limit', 'Предел записи — жми «Готово»'],
  [{ status: 'error', startError: true }, 'startError', 'idle', 'Не получилось начать запись'],
  [
    { status: 'error', stopError: true },
    'startError',
    'idle',
    'Запись не сохранилась — попробуй ещё раз',
  ],
  [{ status: 'error', sendErrorMessage: 'Не сейчас' }, 'sendError', 'sendError', 'Не сейчас'],
])('%j: the panel shows %s, the row %s, both say the same', (change, panel, row, words) => {
  // Each case names only what differs from an idle recorder.
  const state = { ...RECORDER_IDLE, ...change };
  const phase = inlinePhase(state, false);
  expect([panelPhase(state, false), phase]).toEqual([panel, row]);
  expect(panelMessage(state)).toBe(words);
  // Even an 'idle' row shows the failure in red while the status is 'error'.
  expect(inlineCaption(phase, state)).toEqual({ text: words, danger: state.status === 'error' });
});

// The flag alone is not enough: without the status 'error', the row stays silent.
test('an earlier failure is not shown in an idle row', () => {
  expect(inlineCaption('idle', { ...RECORDER_IDLE, startError: true })).toBeNull();
});

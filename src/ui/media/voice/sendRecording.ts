import { MAX_VOICE_DURATION_SEC } from '@/contracts/chat/constants';
import { sessionEpoch } from '@/data/api/epoch';
import { removeLocalFile } from '@/data/platform/localFiles';
import { showActionToast } from '@/data/stores/actionToast';
import { type SendMedia, sendMediaOnce } from '../sendMediaOnce';
import type { Recording } from './take';

/** Long enough to notice it and reach it: after that the words are gone. */
const OFFER_MS = 12_000;

/** Gives the message's id, or null when it had arrived before. The file stays after a failure. */
export async function sendRecording(send: SendMedia, recording: Recording) {
  const { uri, extension, mimeType, durationMs, externalId } = recording;
  // The reading that finds the limit may come late, and the service takes not a second more.
  const durationSec = Math.min(Math.max(1, Math.round(durationMs / 1000)), MAX_VOICE_DURATION_SEC);
  const messageId = await sendMediaOnce(send, {
    payload: { externalId, kind: 'voice', durationSec },
    media: { uri, name: `voice-${Date.now()}.${extension}`, mimeType },
  });
  removeLocalFile(uri);
  return messageId;
}

/** For a recording that failed when its row or panel had gone already; it set out in `epoch`. */
export function offerToSendAgain(send: SendMedia, recording: Recording, epoch: number) {
  // Whoever has signed in since must not send it under their name.
  if (epoch !== sessionEpoch()) return removeLocalFile(recording.uri);

  let isTaken = false;
  showActionToast({
    text: 'Голосовое не отправилось',
    shownMs: OFFER_MS,
    action: {
      label: 'Ещё раз',
      run() {
        isTaken = true;
        return sendRecording(send, recording).then(
          () => showActionToast({ text: 'Отправлено' }),
          () => offerToSendAgain(send, recording, epoch),
        );
      },
    },
    onGone() {
      if (!isTaken) removeLocalFile(recording.uri);
    },
  });
}

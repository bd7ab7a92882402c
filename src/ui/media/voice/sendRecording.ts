import { MAX_VOICE_DURATION_SEC } from '@/contracts/chat/constants';
import { sessionEpoch } from '@/data/api/epoch';
import { removeLocalFile } from '@/data/platform/localFiles';
import { showActionToast } from '@/data/stores/actionToast';
import { type SendMedia, sendMediaOnce } from '../sendMediaOnce';
import type { Recording } from './take';

/** How long the offer to send it again stays. Afterwards the recording is deleted. */
const OFFER_MS = 12_000;

/** Returns the message's id, or null if it had already arrived. After a failure the file stays. */
export async function sendRecording(send: SendMedia, recording: Recording) {
  const { uri, extension, mimeType, durationMs, externalId } = recording;
  // The reading that reaches the limit may come late, and the service accepts not a second more.
  const durationSec = Math.min(Math.max(1, Math.round(durationMs / 1000)), MAX_VOICE_DURATION_SEC);
  const messageId = await sendMediaOnce(send, {
    payload: { externalId, kind: 'voice', durationSec },
    media: { uri, name: `voice-${Date.now()}.${extension}`, mimeType },
  });
  removeLocalFile(uri);
  return messageId;
}

/** For a recording that failed after its row or panel had closed. It belongs to session `epoch`. */
export function offerToSendAgain(send: SendMedia, recording: Recording, epoch: number) {
  // Another member who has signed in since must not send it under their name.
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

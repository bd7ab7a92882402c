/*
 * Lists the chat history, then the messages still in the outbox, and offers a text field and a
 * fake voice recording to send. Both ways of sending go through mutations, and the lists come from
 * their own hooks, so nothing is added to them by hand here.
 */
import { useState } from 'react';
import { useChatHistory } from '@/data/chat/history';
import { flattenChatPages } from '@/data/chat/pages';
import { useSendChatMedia, useSendChatMessage } from '@/data/chat/send';
import { useOutbox } from '@/data/offline/outbox';
import { randomHex } from '@/data/platform/randomHex';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { Actions } from './Actions';
import { Field } from './Field';

/**
 * The size of the fake recording in bytes.
 */
const VOICE_BYTES = 200_000;

/** The member's sent messages, those in the outbox, and ways to send more. */
export function Chat() {
  const history = useChatHistory(true);
  const outbox = useOutbox();
  const { mutateAsync: sendText } = useSendChatMessage();
  const { mutateAsync: sendMedia } = useSendChatMedia();
  const [text, setText] = useState('');

  // Called once per message, so sending the same text twice gives two different ids.
  const newId = () => `app-${randomHex(8)}`;

  // The field empties before the request starts. The closure still holds the typed text, so that
  // is what gets sent, and a failure doesn't put it back.
  const say = async () => {
    setText('');
    await sendText({ externalId: newId(), text });
  };

  const record = async () => {
    // Like a real recording, the file is deleted once it is sent or queued.
    const uri = URL.createObjectURL(new Blob([new Uint8Array(VOICE_BYTES)]));
    // The blob holds nothing but zeros: it stands for a file of realistic handling, not for
    // playable sound.
    const media = { uri, name: 'voice.m4a', mimeType: 'audio/mp4' };
    const payload = { externalId: newId(), kind: 'voice', durationSec: 12 } as const;
    // The URL must live until the mutation settles, since the blob is read through it. Using
    // finally frees it after a failure too, and still passes the error on to Actions.
    await sendMedia({ payload, media }).finally(() => URL.revokeObjectURL(uri));
  };

  return (
    <>
      {flattenChatPages(history.data?.pages ?? []).map((entry) =>
        entry.kind === 'user' ? (
          <ThemedText key={entry.id} testID="said">
            {entry.text || entry.inputType}
          </ThemedText>
        ) : (
          <ThemedText key={entry.id} variant="subhead" testID="answered">
            {entry.type}
          </ThemedText>
        ),
      )}
      {outbox.map((item) => (
        <ThemedText key={item.externalId} testID="queued">
          {`${item.kind === 'text' ? item.text : item.payload.kind}: ${item.state}`}
        </ThemedText>
      ))}
      <Field label="Сообщение" value={text} onChange={setText} />
      <Actions actions={{ Отправить: say, 'Голосовое сообщение': record }} />
    </>
  );
}

import { router } from 'expo-router';
import { useRef, useState } from 'react';
import { newExternalId } from '@/data/api/random';
import { useSendChatMessage } from '@/data/chat/send';
import { takeFirstPhrase } from '@/data/stores/firstPhrase';
import { offerShare } from '@/data/stores/pendingShare';

/** Into the app. What was written in the story before there was a family goes to the assistant. */
export function useFirstSteps() {
  const { mutateAsync: send } = useSendChatMessage();
  const hasStarted = useRef(false);
  const [busy, setBusy] = useState(false);

  const start = async () => {
    // A second tap would find no phrase and open Today, and the first one the chat after it.
    if (hasStarted.current) return;
    hasStarted.current = true;

    const phrase = takeFirstPhrase();
    if (phrase === null) return router.replace('/(tabs)/today');
    setBusy(true);
    try {
      await send({ text: phrase, externalId: newExternalId() });
    } catch {
      offerShare({ kind: 'text', text: phrase });
    }
    router.replace('/chat');
  };

  return { start, busy };
}

import { router } from 'expo-router';
import { useEffect, useRef } from 'react';
import { peekFirstPhrase } from '@/data/stores/firstPhrase';

/** Opens the chat with the phrase from the end of onboarding, once, when the tabs appear. */
export function useFirstPhraseHandoff(isMemberOnTabs: boolean) {
  const hasOpened = useRef(false);
  useEffect(() => {
    if (!isMemberOnTabs || hasOpened.current || !peekFirstPhrase()) return;
    hasOpened.current = true;
    router.navigate('/chat');
  }, [isMemberOnTabs]);
}

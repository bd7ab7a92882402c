import { router } from 'expo-router';
import { useEffect, useRef } from 'react';
import { peekFirstPhrase } from '@/data/stores/firstPhrase';

/** What a newcomer wrote at the end of the story opens the chat, once, when they reach the tabs. */
export function useFirstPhraseHandoff(isMemberOnTabs: boolean) {
  const hasOpened = useRef(false);
  useEffect(() => {
    if (!isMemberOnTabs || hasOpened.current || !peekFirstPhrase()) return;
    hasOpened.current = true;
    router.navigate('/chat');
  }, [isMemberOnTabs]);
}

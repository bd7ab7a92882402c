import { clearFirstPhrase, useFirstPhrase } from '@/data/stores/firstPhrase';
import { releaseSharedText, useHeldTexts } from '@/data/stores/pendingShare';

/** Shared texts one by one, then the onboarding's phrase, until each is inserted or dismissed. */
export function useOfferedText() {
  const [shared] = useHeldTexts();
  const firstPhrase = useFirstPhrase();
  const text = shared ?? firstPhrase;
  if (!text) return null;

  return {
    text,
    letGo() {
      releaseSharedText(text);
      if (text === firstPhrase) clearFirstPhrase();
    },
  };
}

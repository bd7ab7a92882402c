import { clearFirstPhrase, useFirstPhrase } from '@/data/stores/firstPhrase';
import { releaseSharedText, useHeldTexts } from '@/data/stores/pendingShare';
import { SharedTextBanner } from './SharedTextBanner';

/** Shared texts one by one, then the first phrase. Each waits until it is inserted or dismissed. */
export function SharedTextOffer({ onInsert }: { onInsert: (text: string) => void }) {
  const [shared] = useHeldTexts();
  const firstPhrase = useFirstPhrase();
  const text = shared ?? firstPhrase;
  if (!text) return null;

  const dismiss = () => {
    releaseSharedText(text);
    if (text === firstPhrase) clearFirstPhrase();
  };
  const accept = () => {
    onInsert(text);
    dismiss();
  };

  return <SharedTextBanner key={text} text={text} onAccept={accept} onDismiss={dismiss} />;
}

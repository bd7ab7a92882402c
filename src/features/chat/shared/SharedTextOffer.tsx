/*
 * Connects the stores' offered text to the banner, which shows the next text, or disappears, once
 * `letGo` has released this one.
 */
import { SharedTextBanner } from './SharedTextBanner';
import { useOfferedText } from './useOfferedText';

export function SharedTextOffer({ onInsert }: { onInsert: (text: string) => void }) {
  const offer = useOfferedText();
  if (!offer) return null;
  const { text, letGo } = offer;

  const accept = () => {
    onInsert(text);
    letGo();
  };

  // The key mounts a fresh banner for each different text.
  return <SharedTextBanner key={text} text={text} onAccept={accept} onDismiss={letGo} />;
}

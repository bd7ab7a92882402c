import { useState } from 'react';
import { Sheet } from '@/ui/sheet/Sheet';
import { TelegramLink } from './TelegramLink';
import type { LinkCode } from './useLinkCode';

type Props = {
  visible: boolean;
  onClose: () => void;
  issueCode: () => Promise<LinkCode>;
  /** Asks whether the member's Telegram is linked by now. */
  onCheck: () => Promise<boolean>;
};

export function TelegramLinkSheet({ visible, onClose, issueCode, onCheck }: Props) {
  const opening = useOpening(visible);
  return (
    <Sheet visible={visible} title="Подключить Telegram" onClose={onClose}>
      <TelegramLink
        key={opening}
        isOpen={visible}
        onClose={onClose}
        issueCode={issueCode}
        onCheck={onCheck}
      />
    </Sheet>
  );
}

/** Counts the openings. Each gets contents of its own, while the last ones still slide away. */
function useOpening(visible: boolean): number {
  const [{ count, wasVisible }, setSeen] = useState({ count: 0, wasVisible: false });
  if (visible !== wasVisible) {
    setSeen({ count: visible ? count + 1 : count, wasVisible: visible });
  }
  return count;
}

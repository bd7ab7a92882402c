/*
 * Wraps the Telegram linking steps in a sheet and passes the caller's callbacks through.
 */
import { Sheet } from '@/ui/sheet/Sheet';
import { useOpening } from '../kit/useOpening';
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
  // Used as the key below: a new value mounts a new `TelegramLink`, so a code or an error from an
  // earlier opening isn't carried over.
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

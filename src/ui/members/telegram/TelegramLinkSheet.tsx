import { Sheet } from '@/ui/sheet/Sheet';
import { useSheetBody } from '@/ui/sheet/useSheetBody';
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
  const { key } = useSheetBody(visible);
  return (
    <Sheet visible={visible} title="Подключить Telegram" onClose={onClose}>
      <TelegramLink
        key={key}
        isOpen={visible}
        onClose={onClose}
        issueCode={issueCode}
        onCheck={onCheck}
      />
    </Sheet>
  );
}

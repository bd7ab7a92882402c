/*
 * Puts the linking panel into a sheet and connects it to the session, which issues the code and,
 * when refreshed, tells whether the member has a messenger account.
 */
import { useSession } from '@/data/session/SessionProvider';
import { Sheet } from '@/ui/sheet/Sheet';
import { useSheetBody } from '@/ui/sheet/useSheetBody';
import { TelegramLink } from './TelegramLink';

type Props = { visible: boolean; onClose: () => void };

/** Links the member's own Telegram. */
export function TelegramLinkSheet({ visible, onClose }: Props) {
  const { selfTelegramCode, refresh } = useSession();
  // A new key makes React mount a fresh `TelegramLink`, dropping the code, error and result held
  // in its hooks.
  const { key } = useSheetBody(visible);
  return (
    <Sheet visible={visible} title="Подключить Telegram" onClose={onClose}>
      <TelegramLink
        key={key}
        isOpen={visible}
        onClose={onClose}
        issueCode={selfTelegramCode}
        onCheck={async () => (await refresh()).member.messengerUserId !== null}
      />
    </Sheet>
  );
}

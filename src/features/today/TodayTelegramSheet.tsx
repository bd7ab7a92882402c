/*
 * Wraps the shared linking sheet for the signed-in member: the code comes from the session, and
 * each check refreshes the session before looking for a messenger id.
 */
import { useSession } from '@/data/session/SessionProvider';
import { TelegramLinkSheet } from '@/ui/members/telegram/TelegramLinkSheet';

type Props = { visible: boolean; onClose: () => void };

/** Links the member's own Telegram. */
export function TodayTelegramSheet({ visible, onClose }: Props) {
  const { selfTelegramCode, refresh } = useSession();
  return (
    <TelegramLinkSheet
      visible={visible}
      onClose={onClose}
      issueCode={selfTelegramCode}
      onCheck={async () => (await refresh()).member.messengerUserId !== null}
    />
  );
}

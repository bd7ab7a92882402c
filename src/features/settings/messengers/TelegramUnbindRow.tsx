/*
 * Unlinks Telegram after a confirmation that spells out what stops working. The row is disabled
 * while the request runs, and a failure appears beneath it.
 */
import { useSession } from '@/data/session/SessionProvider';
import { ConfirmRow } from '@/ui/settings/ConfirmRow';
import { GroupError } from '@/ui/settings/ErrorLine';
import { useAttempt } from '@/ui/useAttempt';

const CONFIRM = {
  title: 'Отключить Telegram?',
  points: [
    'Бот перестанет отвечать тебе и присылать напоминания',
    'Ссылки входа из бота перестанут работать',
  ],
  action: 'Отключить',
};

export function TelegramUnbindRow() {
  const { unbindMessenger } = useSession();
  // Only failure needs wording here: after a success the member has no link, and the section drops
  // this row.
  const { busy, error, run } = useAttempt('Не получилось отключить, попробуй ещё раз', {
    unsaved: 'Telegram не отключился',
  });
  return (
    <>
      <ConfirmRow
        icon="send"
        label="Отключить Telegram"
        confirm={CONFIRM}
        disabled={busy}
        onConfirm={() => run(unbindMessenger)}
      />
      {error && <GroupError>{error}</GroupError>}
    </>
  );
}

/*
 * Offers a row that downloads the member's data through the session. The call runs inside
 * useAttempt, whose busy flag changes the row's label and locks it, and whose error appears below
 * the row.
 */
import { useSession } from '@/data/session/SessionProvider';
import { Section } from '@/ui/screen/Section';
import { GroupError } from '@/ui/settings/ErrorLine';
import { SettingsRow } from '@/ui/settings/SettingsRow';
import { useAttempt } from '@/ui/useAttempt';

/** Downloads the member's data. On success the share sheet opens, so no message is needed. */
export function ExportSection({ index }: { index: number }) {
  const { exportSelfArchive } = useSession();
  const { busy, error, run } = useAttempt('Не удалось выгрузить данные, попробуй ещё раз', {
    unsaved: 'Данные не скачались',
  });
  // The row is disabled while the archive is being prepared, so that a second tap doesn't start
  // another export.
  return (
    <Section title="МОИ ДАННЫЕ" index={index}>
      <SettingsRow
        icon="download"
        label={busy ? 'Готовим архив…' : 'Скачать данные'}
        sublabel="Архив: твои записи, переписка и календарь для переноса"
        trailing="none"
        disabled={busy}
        onPress={() => run(exportSelfArchive)}
      />
      {error && <GroupError>{error}</GroupError>}
    </Section>
  );
}

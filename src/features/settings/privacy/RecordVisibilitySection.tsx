/*
 * Shows one switch that sets whether the member's new records are private by default. Its position
 * comes from the session's member and not from local state. A change goes to save, and the same
 * field name tells whether the switch is locked meanwhile.
 */
import { RECORD_LABELS } from '@/contracts/rules/recordLabels';
import { useSession } from '@/data/session/SessionProvider';
import { Section } from '@/ui/screen/Section';
import { GroupError } from '@/ui/settings/ErrorLine';
import { SwitchRow } from '@/ui/settings/SwitchRow';
import { useSave } from '../useSave';

/** Who sees what the member writes down from now on. */
export function RecordVisibilitySection({ index }: { index: number }) {
  const { member } = useSession();
  const { isSaving, error, save } = useSave();
  // Without a member this is false, so the switch then shows as off.
  const isPrivate = member?.defaultRecordVisibility === 'PRIVATE';

  // Starts in lower case because the sublabel puts it after «Включено: » or «Выключено: ». The
  // accessibility hint uses it without that prefix, as the switch has its own state.
  const effect = isPrivate
    ? 'новые события, задачи, заметки и покупки видишь только ты. Уже сделанные записи не меняются.'
    : 'новые записи видит вся семья. Включи — и новое будешь видеть только ты; уже сделанные записи не меняются.';

  return (
    <Section title="ВИДИМОСТЬ НОВЫХ ЗАПИСЕЙ" index={index}>
      <SwitchRow
        icon="lock"
        label={RECORD_LABELS.onlyMine}
        sublabel={`${isPrivate ? 'Включено' : 'Выключено'}: ${effect}`}
        accessibilityHint={effect}
        accessibilityLabel={`${RECORD_LABELS.onlyMine}: видимость новых записей по умолчанию`}
        value={isPrivate}
        disabled={isSaving('defaultRecordVisibility')}
        onValueChange={(on) => save({ defaultRecordVisibility: on ? 'PRIVATE' : 'FAMILY' })}
      />
      {error && <GroupError>{error}</GroupError>}
    </Section>
  );
}

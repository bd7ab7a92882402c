import type { FamilyMember } from '@/contracts/members';
import { Section } from '@/ui/screen/Section';
import { GroupError } from '@/ui/settings/ErrorLine';
import { TimezoneRow } from '../timezone/TimezoneRow';
import { useSave } from '../useSave';

type Props = { member: FamilyMember; index: number };

export function TimezoneSection({ member: { timezone, timezoneSource }, index }: Props) {
  const { isSaving, error, save } = useSave();
  const isManual = timezoneSource === 'manual';

  const pick = (picked: string) => {
    // Choosing the phone's own zone still means: stay there, wherever the phone goes.
    if (picked !== timezone || !isManual) save({ timezone: picked, timezoneSource: 'manual' });
  };

  return (
    <Section title="ЧАСОВОЙ ПОЯС" index={index}>
      <TimezoneRow
        timezone={timezone}
        separator=", "
        name="Мой часовой пояс"
        sublabel={isManual ? 'Задан вручную' : 'С устройства'}
        valueBeside
        disabled={isSaving('timezone')}
        onPick={pick}
      />
      {error && <GroupError>{error}</GroupError>}
    </Section>
  );
}

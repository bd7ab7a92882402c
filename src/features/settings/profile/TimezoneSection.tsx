/*
 * Lets the member choose a time zone and stores with it whether the choice was made by hand or
 * matches the phone. The sublabel of the row shows which of the two applies.
 */
import type { FamilyMember } from '@/contracts/members';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { Section } from '@/ui/screen/Section';
import { GroupError } from '@/ui/settings/ErrorLine';
import { sayOnArrival } from '@/ui/spoken/sayOnArrival';
import { TimezoneRow } from '../timezone/TimezoneRow';
import { useSave } from '../useSave';

type Props = { member: FamilyMember; index: number };

export function TimezoneSection({ member: { timezone, timezoneSource }, index }: Props) {
  const { isSaving, error, save } = useSave();
  const here = useZoneHere();
  const isManual = timezoneSource === 'manual';

  const pick = (picked: string) => {
    // The phone's own zone isn't saved as a manual choice, so it changes when the phone travels.
    const isPhones = picked === here;
    // Picking the stored zone again changes nothing, with one exception. If Europe/Moscow was set
    // by hand and the phone is in that zone too, picking it saves the same zone with the source
    // `device`.
    if (picked === timezone && !(isPhones && isManual)) return;
    save({ timezone: picked, timezoneSource: isPhones ? 'device' : 'manual' }, () =>
      sayOnArrival('Сохранено'),
    );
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

import { useState } from 'react';
import type { FamilyMember } from '@/contracts/members';
import { useNow } from '@/time/useNow';
import { Section } from '@/ui/screen/Section';
import { GroupError } from '@/ui/settings/ErrorLine';
import { SettingsRow } from '@/ui/settings/SettingsRow';
import { TimezoneSheet } from '../timezone/TimezoneSheet';
import { timezoneOffsetLabel, timezoneOptionLabel } from '../timezone/timezones';
import { useSave } from '../useSave';

type Props = { member: FamilyMember; index: number };

export function TimezoneSection({ member: { timezone, timezoneSource }, index }: Props) {
  const [isOpen, setOpen] = useState(false);
  const { busy, error, save } = useSave();
  const now = useNow();
  const isManual = timezoneSource === 'manual';
  const offset = timezoneOffsetLabel(timezone, now);
  const value = [timezoneOptionLabel(timezone), offset].filter(Boolean).join(', ');

  const pick = (picked: string) => {
    setOpen(false);
    // Choosing the phone's own zone still means: stay there, wherever the phone goes.
    if (picked !== timezone || !isManual) save({ timezone: picked, timezoneSource: 'manual' });
  };

  return (
    <>
      <Section title="ЧАСОВОЙ ПОЯС" index={index}>
        <SettingsRow
          icon="globe"
          label="Часовой пояс"
          sublabel={isManual ? 'Задан вручную' : 'С устройства'}
          value={value}
          valueBeside
          accessibilityLabel={`Мой часовой пояс: ${value}`}
          disabled={busy}
          onPress={() => setOpen(true)}
        />
        {error && <GroupError>{error}</GroupError>}
      </Section>
      <TimezoneSheet
        visible={isOpen}
        current={timezone}
        onClose={() => setOpen(false)}
        onPick={pick}
      />
    </>
  );
}

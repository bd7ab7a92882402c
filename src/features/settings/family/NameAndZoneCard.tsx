import { useState } from 'react';
import { useNow } from '@/time/useNow';
import { EntryInput } from '@/ui/fields/EntryInput';
import { nameInput } from '@/ui/fields/nameInput';
import { Section } from '@/ui/screen/Section';
import { InputRow, inputStyles } from '@/ui/settings/form';
import { SettingsRow } from '@/ui/settings/SettingsRow';
import { TimezoneSheet } from '../timezone/TimezoneSheet';
import { timezoneOffsetLabel, timezoneOptionLabel } from '../timezone/timezones';

type Props = {
  name: string;
  onName: (name: string) => void;
  onNameDone: () => void;
  timezone: string;
  onZone: (timezone: string) => void;
};

export function NameAndZoneCard({ name, onName, onNameDone, timezone, onZone }: Props) {
  const [isOpen, setOpen] = useState(false);
  const now = useNow();
  const offset = timezoneOffsetLabel(timezone, now);
  const zone = [timezoneOptionLabel(timezone), offset].filter(Boolean).join(' · ');

  const pick = (picked: string) => {
    setOpen(false);
    onZone(picked);
  };

  return (
    <>
      <Section title="СЕМЬЯ" index={1}>
        <InputRow label="Название семьи">
          <EntryInput
            {...nameInput}
            maxLength={100}
            accessibilityLabel="Название семьи"
            value={name}
            onChangeText={onName}
            onBlur={onNameDone}
            returnKeyType="done"
            style={inputStyles.input}
          />
        </InputRow>
        <SettingsRow
          icon="globe"
          label="Часовой пояс"
          value={zone}
          sublabel="Даты и напоминания семьи — по этому поясу"
          accessibilityLabel={`Часовой пояс: ${zone}`}
          onPress={() => setOpen(true)}
        />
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

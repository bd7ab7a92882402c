/*
 * Edits the family's name and timezone without holding state: the caller owns both values. The two
 * differ in timing: `onName` gets the text on each edit, and `onNameDone` marks the moment the
 * field loses focus, while a picked timezone is handed over at once through `onZone`.
 */
import { BareInput } from '@/ui/fields/BareInput';
import { nameInput } from '@/ui/fields/nameInput';
import { Section } from '@/ui/screen/Section';
import { InputRow, inputStyles } from '@/ui/settings/form';
import { TimezoneRow } from '../timezone/TimezoneRow';

type Props = {
  name: string;
  onName: (name: string) => void;
  onNameDone: () => void;
  timezone: string;
  onZone: (timezone: string) => void;
};

export const NameAndZoneCard = ({ name, onName, onNameDone, timezone, onZone }: Props) => (
  <Section title="СЕМЬЯ" index={1}>
    <InputRow label="Название семьи">
      <BareInput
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
    <TimezoneRow
      timezone={timezone}
      separator=" · "
      sublabel="Даты и напоминания семьи — по этому поясу"
      onPick={onZone}
    />
  </Section>
);

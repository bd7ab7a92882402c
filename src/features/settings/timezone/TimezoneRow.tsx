/*
 * Shows a time zone with its current offset in a settings row and opens the list to pick another.
 * The row saves nothing: it closes the sheet and hands the picked zone to its parent, which
 * decides whether to store it.
 */
import { type ComponentProps, useState } from 'react';
import { timezoneOptionLabel } from '@/contracts/rules/timezoneOptions';
import { useNow } from '@/time/useNow';
import { SettingsRow } from '@/ui/settings/SettingsRow';
import { TimezoneSheet } from './TimezoneSheet';
import { timezoneOffsetLabel } from './timezones';

type Props = Pick<ComponentProps<typeof SettingsRow>, 'sublabel' | 'valueBeside' | 'disabled'> & {
  /** Empty if an older service has left it out. */
  timezone: string;
  /** Between the city and its offset. */
  separator: string;
  /** For screen readers: whose zone it is. */
  name?: string;
  onPick: (timezone: string) => void;
};

export function TimezoneRow({ timezone, separator, name = 'Часовой пояс', onPick, ...row }: Props) {
  const [isOpen, setOpen] = useState(false);
  // An empty zone is shown as Moscow, and the sheet ticks Moscow as well.
  const current = timezone || 'Europe/Moscow';
  const offset = timezoneOffsetLabel(current, useNow());
  // The offset is empty for a zone that the phone doesn't know, and is then dropped along with the
  // separator. With ", " as the separator, Moscow reads «Москва, UTC+3».
  const value = [timezoneOptionLabel(current), offset].filter(Boolean).join(separator);

  const pick = (picked: string) => {
    setOpen(false);
    onPick(picked);
  };

  return (
    <>
      <SettingsRow
        icon="globe"
        label="Часовой пояс"
        value={value}
        accessibilityLabel={`${name}: ${value}`}
        onPress={() => setOpen(true)}
        {...row}
      />
      <TimezoneSheet
        visible={isOpen}
        current={current}
        onClose={() => setOpen(false)}
        onPick={pick}
      />
    </>
  );
}

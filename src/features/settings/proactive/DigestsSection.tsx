/*
 * Shows the morning and evening digests with their switches, and the sheets that set their times.
 * A switch saves at once, while a tap on a time opens a sheet, and the choice made there closes it
 * and is then saved. Rows and sheets take their values from member, so a change shows when a new
 * member arrives in the props.
 */
import { useState } from 'react';
import { DAY_REMINDER_OPTIONS } from '@/contracts/constants';
import type { UpdateSelfRequest } from '@/contracts/family';
import type { FamilyMember } from '@/contracts/members';
import { formatDayReminderTime } from '@/contracts/rules/reminderWording';
import { Section } from '@/ui/screen/Section';
import { sayOnArrival } from '@/ui/spoken/sayOnArrival';
import { DayReminderSheet, EveningDigestSheet } from '../options/TimeOptionSheets';
import type { useSave } from '../useSave';
import { DigestRow } from './DigestRow';

/**
 * In minutes from midnight: 12 × 60.
 */
const NOON = 720;
/**
 * Noon itself is included. A saved time after it isn't lost: DayReminderSheet adds a missing
 * minute, so 780 would still be listed and ticked.
 */
const MORNINGS = DAY_REMINDER_OPTIONS.filter((minute) => minute <= NOON);

type Props = {
  member: FamilyMember;
  /**
   * Asked for one field at a time. A row is locked by its switch's field, and the options in its
   * sheet by the field that holds the time.
   */
  isSaving: (field: keyof UpdateSelfRequest) => boolean;
  save: ReturnType<typeof useSave>['save'];
};

export function DigestsSection({ member, isSaving, save }: Props) {
  // One value for both sheets, so at most one of them is open; null means neither.
  const [open, setOpen] = useState<'morning' | 'evening' | null>(null);
  const { morningDigest, dayReminderMinute, eveningDigest, eveningDigestMinute } = member;

  const close = () => setOpen(null);
  // The sheet closes before the save begins, so it doesn't wait for the result. The spoken message
  // is handed to save as a callback and not said here, because at this point nothing has been
  // saved yet.
  const closeAndSave = (patch: UpdateSelfRequest) => {
    close();
    save(patch, () => sayOnArrival('Сохранено'));
  };

  return (
    <>
      <Section title="СВОДКИ" index={2}>
        <DigestRow
          label="Утренняя сводка"
          sub="План на день и дела без времени"
          value={morningDigest}
          time={formatDayReminderTime(dayReminderMinute)}
          disabled={isSaving('morningDigest')}
          onToggle={(on) => save({ morningDigest: on })}
          onTime={() => setOpen('morning')}
        />
        <DigestRow
          label="Вечерний план"
          sub="Завтра и что сегодня не отмечено"
          value={eveningDigest}
          time={formatDayReminderTime(eveningDigestMinute)}
          disabled={isSaving('eveningDigest')}
          onToggle={(on) => save({ eveningDigest: on })}
          onTime={() => setOpen('evening')}
        />
      </Section>
      <DayReminderSheet
        visible={open === 'morning'}
        title="Утренняя сводка"
        options={MORNINGS}
        minute={dayReminderMinute}
        busy={isSaving('dayReminderMinute')}
        onClose={close}
        onSelect={(minute) => closeAndSave({ dayReminderMinute: minute })}
      />
      <EveningDigestSheet
        visible={open === 'evening'}
        minute={eveningDigestMinute}
        busy={isSaving('eveningDigestMinute')}
        onClose={close}
        onSelect={(minute) => closeAndSave({ eveningDigestMinute: minute })}
      />
    </>
  );
}

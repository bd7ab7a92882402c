/*
 * Gathers the reminder settings in one section: a summary of the channels, rows that open a sheet
 * each, and a switch that saves directly. A single `useSave` serves them all, so progress is
 * looked up by field name and one error is shared. Most sheets close as soon as a value is chosen
 * and leave the progress to their row; the offsets sheet stays open and shows its own error.
 * Values are read from `member`, so the rows follow the session.
 */
import { router } from 'expo-router';
import { type ComponentProps, useState } from 'react';
import { ActivityIndicator } from 'react-native';
import type { UpdateSelfRequest } from '@/contracts/family';
import type { FamilyMember } from '@/contracts/members';
import { formatDayReminderTime, formatSnoozeDelay } from '@/contracts/rules/reminderWording';
import { usePushSubscription } from '@/data/push/usePushSubscription';
import { useThemeColor } from '@/design';
import { Section } from '@/ui/screen/Section';
import { GroupError } from '@/ui/settings/ErrorLine';
import { Pad, StatusLine } from '@/ui/settings/form';
import { PushSettingsRow } from '@/ui/settings/PushSettingsRow';
import { SettingsRow } from '@/ui/settings/SettingsRow';
import { SwitchRow } from '@/ui/settings/SwitchRow';
import { settingsRoutes } from '@/ui/settings/settingsRoutes';
import { sayOnArrival } from '@/ui/spoken/sayOnArrival';
import { notifyMessengerOf } from '../options/notifyMessengerOf';
import { clock, quietWindow } from '../options/quietHours';
import { reminderOffsetsSummary } from '../options/reminderOffsets';
import { DayReminderSheet } from '../options/TimeOptionSheets';
import { useSave } from '../useSave';
import { reminderChannelsSummary } from './channelsSummary';
import { QuietHoursSheet } from './QuietHoursSheet';
import { ReminderOffsetsSheet } from './ReminderOffsetsSheet';
import { SnoozeSheet } from './SnoozeSheet';

type SheetName = 'quiet' | 'offsets' | 'day' | 'snooze';

export function RemindersSection({ member, index }: { member: FamilyMember; index: number }) {
  const push = usePushSubscription(member.id);
  // `pending` holds values still being saved. The offsets sheet prefers them to the member's, so a
  // second quick tap builds on the first: with 10 saved and 30 just added, the next tap starts
  // from both. `??` also lets a pending empty list through.
  const { isSaving, pending, error, asked, save } = useSave();
  // One name for all sheets means at most one is open; null means none.
  const [open, setOpen] = useState<SheetName | null>(null);

  const close = () => setOpen(null);
  // The sheet closes before the save begins, without waiting for the result. The callback passes
  // the confirmation to `sayOnArrival`, and a failure shows up in the section, since the sheet is
  // gone.
  const closeAndSave = (patch: UpdateSelfRequest) => {
    close();
    save(patch, () => sayOnArrival('Сохранено'));
  };
  // Props shared by the sheets that close on choice. `field` is the one that `isSaving` looks up;
  // for quiet hours the start minute stands for both ends, as they are saved in one patch.
  const sheet = (name: SheetName, field: keyof UpdateSelfRequest) => ({
    visible: open === name,
    busy: isSaving(field),
    onClose: close,
  });
  // The row's counterpart to `sheet`: the same name and field must be given to both, or the row
  // would open one setting and show the progress of another.
  const row = (name: SheetName, field: keyof UpdateSelfRequest) => ({
    isSaving: isSaving(field),
    onPress: () => setOpen(name),
  });

  const { defaultReminderOffsetsMin, dayReminderMinute, snoozeDelayMin, reminderFollowUp } = member;
  // Null when quiet hours are off, which selects the other sublabel.
  const night = quietWindow(member);
  const isLinked = member.messengerUserId !== null;
  // The link is required as well, because the notify setting can be on for a member without
  // Telegram.
  const isDoubled = isLinked && notifyMessengerOf(member);
  // Sends the error to one place only. If the offsets sheet is open and the last request held
  // offsets, the sheet shows it; otherwise it appears at the end of the section. So after a failed
  // `snoozeDelayMin` save, opening the offsets sheet doesn't blame the offsets.
  const offsetsError = open === 'offsets' && 'defaultReminderOffsetsMin' in asked ? error : null;

  // The channel summary waits until push is no longer `checking`, so it doesn't state a result
  // that is not known yet.
  return (
    <>
      <Section title="КАНАЛЫ" index={index}>
        {push.state !== 'checking' && (
          <Pad>
            <StatusLine>{reminderChannelsSummary(isDoubled, push.state)}</StatusLine>
          </Pad>
        )}
        <SettingsRow
          icon="send"
          label="Telegram"
          sublabel={telegramText(isLinked, isDoubled)}
          accessibilityLabel="Telegram — в разделе «Мессенджеры»"
          onPress={() => router.push(settingsRoutes.messengers)}
        />
        <PushSettingsRow {...push} />
        <SheetRow
          {...row('quiet', 'quietHoursStartMinute')}
          icon="moon"
          label="Тихие часы"
          sublabel={
            night
              ? `Не беспокоить с ${clock(night.start)} до ${clock(night.end)}`
              : 'Выключены — напоминания приходят в любое время'
          }
          accessibilityLabel="Настроить тихие часы"
        />
        <SheetRow
          {...row('offsets', 'defaultReminderOffsetsMin')}
          icon="bell"
          label="Напоминания по умолчанию"
          sublabel={`Для твоих записей: ${reminderOffsetsSummary(defaultReminderOffsetsMin)}`}
          accessibilityLabel="Настроить напоминания по умолчанию"
        />
        <SheetRow
          {...row('day', 'dayReminderMinute')}
          icon="check"
          label="Дела без времени"
          sublabel={`Напомню в ${formatDayReminderTime(dayReminderMinute)}, «за день» — накануне`}
          accessibilityLabel="Настроить время напоминаний о делах без времени"
        />
        <SheetRow
          {...row('snooze', 'snoozeDelayMin')}
          icon="clock"
          label="Кнопка «Позже»"
          sublabel={`Напомню ещё раз через ${formatSnoozeDelay(snoozeDelayMin)}`}
          accessibilityLabel="Настроить кнопку «Позже»"
        />
        <SwitchRow
          icon="repeat"
          label="Повторять без ответа"
          sublabel={
            reminderFollowUp
              ? 'Напомню ещё раз, если нет ответа'
              : 'Напоминаю один раз, без повтора'
          }
          accessibilityLabel="Повторять напоминание без ответа"
          value={reminderFollowUp}
          disabled={isSaving('reminderFollowUp')}
          onValueChange={(on) => save({ reminderFollowUp: on })}
        />
        {error && !offsetsError && <GroupError>{error}</GroupError>}
      </Section>

      <QuietHoursSheet
        {...sheet('quiet', 'quietHoursStartMinute')}
        hours={member}
        onSave={closeAndSave}
      />
      <ReminderOffsetsSheet
        visible={open === 'offsets'}
        onClose={close}
        offsets={pending.defaultReminderOffsetsMin ?? defaultReminderOffsetsMin}
        error={offsetsError}
        onChange={(offsets) => save({ defaultReminderOffsetsMin: offsets })}
      />
      <DayReminderSheet
        {...sheet('day', 'dayReminderMinute')}
        minute={dayReminderMinute}
        onSelect={(minute) => closeAndSave({ dayReminderMinute: minute })}
      />
      <SnoozeSheet
        {...sheet('snooze', 'snoozeDelayMin')}
        delayMin={snoozeDelayMin}
        onSelect={(minutes) => closeAndSave({ snoozeDelayMin: minutes })}
      />
    </>
  );
}

/**
 * The link is tested first, so the two remaining texts can both take it for granted.
 */
function telegramText(isLinked: boolean, isDoubled: boolean) {
  if (!isLinked) return 'Не подключён';
  return isDoubled
    ? 'Напоминания дублируются в Telegram'
    : 'Подключён, напоминания туда не дублируются';
}

/** The sheet closes before the service has answered, so the row shows the progress. */
function SheetRow({
  isSaving,
  ...row
}: ComponentProps<typeof SettingsRow> & { isSaving: boolean }) {
  // `isSaving` is taken out of the props above and turned into a spinner in the `right` slot, so
  // the plain row never receives it.
  const { secondaryLabel } = useThemeColor();
  return (
    <SettingsRow
      {...row}
      right={isSaving && <ActivityIndicator size={22} color={secondaryLabel} />}
    />
  );
}

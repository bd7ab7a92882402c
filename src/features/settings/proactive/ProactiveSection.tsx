/*
 * Lets a member choose how much Тамиро writes unasked: a preset level, the digests, switches for
 * family events and a link to the quiet hours. The level, the digests and the switches go through
 * one `useSave`, so they share its pending fields and its error line. Choosing a level saves a
 * whole preset, while a family switch saves just its own field.
 */
import { router } from 'expo-router';
import type { ComponentProps } from 'react';
import type { FamilyMember } from '@/contracts/members';
import {
  PROACTIVE_PRESETS,
  type ProactiveSwitch,
  proactiveLevelOf,
} from '@/contracts/proactiveLevels';
import { Section } from '@/ui/screen/Section';
import { ErrorLine } from '@/ui/settings/ErrorLine';
import { Pad, StatusLine } from '@/ui/settings/form';
import { SettingsRow } from '@/ui/settings/SettingsRow';
import { SwitchRow } from '@/ui/settings/SwitchRow';
import { settingsRoutes } from '@/ui/settings/settingsRoutes';
import { clock, quietWindow } from '../options/quietHours';
import { useSave } from '../useSave';
import { DigestsSection } from './DigestsSection';
import { ProactiveLevels } from './ProactiveLevels';

/**
 * What a row shows, together with the member field that it reads and saves.
 */
type FamilySwitch = Pick<ComponentProps<typeof SwitchRow>, 'icon' | 'label' | 'sublabel'> & {
  field: ProactiveSwitch;
};

const FAMILY_SWITCHES: FamilySwitch[] = [
  {
    field: 'notifyAssigned',
    icon: 'check',
    label: 'Дела для меня',
    sublabel: 'Кто-то из семьи поручил тебе дело',
  },
  {
    field: 'notifyFamilyChanges',
    icon: 'family',
    label: 'Правки в моих записях',
    sublabel: 'Перенесли, изменили, отменили или убрали тебя из записи',
  },
  {
    field: 'notifyOverlaps',
    icon: 'alert',
    label: 'Накладки',
    sublabel: 'Новая запись наложилась на твою',
  },
];

export function ProactiveSection({ member }: { member: FamilyMember }) {
  // Whatever `pending` holds overrides the member's fields when the level is worked out, so the
  // level follows a change that the member doesn't have yet. The family switches read the member
  // itself, and each is disabled only while its own field is being saved.
  const { isSaving, pending, error, save } = useSave();
  return (
    <>
      <ProactiveLevels
        level={proactiveLevelOf({ ...member, ...pending })}
        onSelect={(level) => save(PROACTIVE_PRESETS[level])}
      />
      {error && <ErrorLine>{error}</ErrorLine>}
      <DigestsSection member={member} isSaving={isSaving} save={save} />
      <Section title="СЕМЬЯ" index={3}>
        {FAMILY_SWITCHES.map(({ field, ...row }) => (
          <SwitchRow
            key={field}
            {...row}
            accessibilityLabel={row.label}
            value={member[field]}
            disabled={isSaving(field)}
            onValueChange={(on) => save({ [field]: on })}
          />
        ))}
      </Section>
      <Section title="НОЧЬЮ" index={4}>
        <QuietHoursRow member={member} />
      </Section>
      <Pad>
        <StatusLine>
          Всё приходит в чат Тамиро, а уведомлением — туда же, куда напоминания
        </StatusLine>
      </Pad>
    </>
  );
}

/** Quiet hours also apply to reminders, and are set on the notifications screen. */
function QuietHoursRow({ member }: { member: FamilyMember }) {
  // Without a window the quiet hours are off: the value reads «Выкл» and the sublabel changes with
  // it. The row edits nothing itself and only opens the other screen.
  const night = quietWindow(member);
  const value = night ? `${clock(night.start)}–${clock(night.end)}` : 'Выкл';
  return (
    <SettingsRow
      icon="moon"
      label="Тихие часы"
      sublabel={
        night
          ? 'Не пишу, всё соберу в утреннюю сводку. Общие с напоминаниями'
          : 'Могу написать в любое время'
      }
      value={value}
      valueBeside
      accessibilityLabel={`Тихие часы: ${value}. Настраиваются в «Уведомлениях»`}
      onPress={() => router.push(settingsRoutes.notifications)}
    />
  );
}

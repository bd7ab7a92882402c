/*
 * Lets the member choose quiet hours from ready-made windows, a custom window or none. One `stage`
 * value decides which of three sheets is visible, so they can't overlap. A custom window goes from
 * the menu to the start picker to the end picker, and nothing is saved until the end is picked.
 * The caller controls `visible` and is expected to close the sheet in `onSave`.
 */
import { useState } from 'react';
import { minuteOfDay, timeOfMinute } from '@/time/recordForm/wallTime';
import { TimeSheet } from '@/ui/recordForm/time/TimeSheet';
import { OptionSheet } from '../options/OptionSheet';
import { clock, type QuietHours, quietWindow } from '../options/quietHours';

/**
 * Minutes since midnight: 1380 is 23 × 60, so the first window runs from 23:00 to 09:00. An end
 * smaller than the start means the window crosses midnight; the last one, 0 to 480, doesn't.
 */
const PRESETS = [
  { start: 1380, end: 540 },
  { start: 1320, end: 480 },
  { start: 0, end: 480 },
].map((preset) => ({ ...preset, label: `${clock(preset.start)} – ${clock(preset.end)}` }));

/**
 * A preset's label also serves as its value, so labels must stay distinct from each other and from
 * `custom` and `off`.
 */
const OPTIONS = [
  ...PRESETS.map(({ label }) => ({ value: label, label })),
  { value: 'custom', label: 'Своё окно — выбрать время' },
  { value: 'off', label: 'Выключить тихие часы' },
];

type Props = {
  visible: boolean;
  hours: QuietHours;
  busy: boolean;
  onClose: () => void;
  onSave: (hours: QuietHours) => void;
};

/**
 * The picked start exists only in the `end` stage, so the type rules out asking for an end without
 * one.
 */
type Stage = { asks: 'window' | 'start' } | { asks: 'end'; start: number };

const MENU: Stage = { asks: 'window' };

/** Offers the usual nights, or asks for a start and then an end. */
export function QuietHoursSheet({ visible, hours, busy, onClose, onSave }: Props) {
  const [stage, setStage] = useState<Stage>(MENU);
  // Null when quiet hours are off; the pickers then begin at 1380 and 480, that is 23:00 and
  // 08:00. A start of 0 is a real midnight, and `??` keeps it where `||` would not.
  const current = quietWindow(hours);

  // Going back to the menu first makes the next opening begin there instead of in the end picker.
  // Two nulls turn quiet hours off.
  const save = (quietHoursStartMinute: number | null, quietHoursEndMinute: number | null) => {
    setStage(MENU);
    onSave({ quietHoursStartMinute, quietHoursEndMinute });
  };

  // Presets and `off` save at once. What remains is `custom`, which only moves on to the start
  // picker.
  const choose = (value: string) => {
    const preset = PRESETS.find(({ label }) => label === value);
    if (preset) save(preset.start, preset.end);
    else if (value === 'off') save(null, null);
    else setStage({ asks: 'start' });
  };

  /** A picker also calls `onClose` after each pick, when the next picker may already be open. */
  const leave = (asked: Stage['asks']) => () =>
    setStage((now) => (now.asks === asked ? MENU : now));

  const picker = { quickTimes: null, clearLabel: null };
  return (
    <>
      <OptionSheet
        visible={visible && stage.asks === 'window'}
        title="Тихие часы"
        caption="Ночью напоминания не приходят — всё, что попадёт в окно, дождётся утра"
        options={OPTIONS}
        current={choiceOf(current)}
        busy={busy}
        onClose={onClose}
        onSelect={choose}
      />
      <TimeSheet
        {...picker}
        visible={visible && stage.asks === 'start'}
        title="Время начала"
        initial={timeOfMinute(current?.start ?? 1380)}
        onPick={(time) => time && setStage({ asks: 'end', start: minuteOfDay(time) })}
        onClose={leave('start')}
      />
      <TimeSheet
        {...picker}
        visible={visible && stage.asks === 'end'}
        title="Время окончания"
        initial={timeOfMinute(current?.end ?? 480)}
        onPick={(time) => time && stage.asks === 'end' && save(stage.start, minuteOfDay(time))}
        onClose={leave('end')}
      />
    </>
  );
}

/**
 * Finds the option to mark as current; both ends must match. 1320 to 480 selects that preset,
 * while 1320 to 420 falls to `custom`.
 */
function choiceOf(window: ReturnType<typeof quietWindow>) {
  if (!window) return 'off';
  const preset = PRESETS.find(({ start, end }) => start === window.start && end === window.end);
  return preset?.label ?? 'custom';
}

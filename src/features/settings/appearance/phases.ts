/*
 * Holds the fixed moments of the day that the preview can show, and finds one by its phase.
 */
import type { SkyPhase } from '@/design';

/**
 * `time` is only text to show; `hour` is what selects the sky. Neither is derived from the other,
 * so change them together.
 */
type Phase = { value: SkyPhase; label: string; time: string; hour: number };

const MORNING: Phase = { value: 'morning', label: 'Утро', time: '06:40', hour: 7 };

/** The moments of a day that the preview can show. */
export const PHASES: readonly Phase[] = [
  MORNING,
  { value: 'day', label: 'День', time: '13:10', hour: 13 },
  { value: 'evening', label: 'Вечер', time: '18:05', hour: 18 },
  { value: 'night', label: 'Ночь', time: '22:40', hour: 23 },
];

/**
 * A phase that isn't in the list gives the morning, so callers needn't handle undefined.
 */
export const phaseOf = (value: SkyPhase) =>
  PHASES.find((phase) => phase.value === value) ?? MORNING;

import type { PressProps } from '@/ui/primitives/Press';

type Role = Pick<PressProps, 'accessibilityRole' | 'aria-checked'>;

/**
 * How screen readers announce the box. Its label says what a press does, so a ticked one is a
 * button: «Вернуть в открытые, отмечено» would contradict itself.
 */
export const tickRole = (isTicked: boolean): Role =>
  isTicked
    ? { accessibilityRole: 'button' }
    : { accessibilityRole: 'checkbox', 'aria-checked': false };

import type { PressProps } from '@/ui/primitives/Press';

type Role = Pick<PressProps, 'accessibilityRole' | 'aria-checked'>;

/**
 * What a box is to a screen reader. Its name tells what a press does, so a ticked one is a button:
 * «Вернуть в открытые, отмечено» would say one thing and its opposite.
 */
export const tickRole = (isTicked: boolean): Role =>
  isTicked
    ? { accessibilityRole: 'button' }
    : { accessibilityRole: 'checkbox', 'aria-checked': false };

import type { ScrollViewProps, ViewProps } from 'react-native';
import { twoDigits } from '@/contracts/rules/formats';
import type { WheelMotor } from './wheelMotor';

type Voice = { control: ViewProps; rows: ScrollViewProps };

/**
 * A column is one control that goes up and down. Let in among the rows, a screen reader would scroll
 * each into view, and so turn the wheel.
 */
export const wheelVoice = (name: string, centred: number, motor: WheelMotor): Voice => ({
  control: {
    accessible: true,
    accessibilityRole: 'adjustable',
    accessibilityLabel: name,
    accessibilityValue: { text: twoDigits(centred) },
    accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
    // The value that it brings is read by itself, as any slider's.
    onAccessibilityAction: ({ nativeEvent }) =>
      motor.step(nativeEvent.actionName === 'increment' ? 1 : -1),
  },
  rows: { importantForAccessibility: 'no-hide-descendants' },
});

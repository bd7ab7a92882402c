import type { ScrollViewProps, ViewProps } from 'react-native';
import { twoDigits } from '@/contracts/rules/formats';
import { say } from '@/ui/spoken/say';
import type { WheelMotor } from './wheelMotor';

type Voice = { control: ViewProps; rows: ScrollViewProps };

/**
 * A column is one adjustable control. If screen readers could reach its rows, they would scroll
 * each into view, and so turn the wheel.
 */
export const wheelVoice = (name: string, centred: number, motor: WheelMotor): Voice => ({
  control: {
    accessible: true,
    accessibilityRole: 'adjustable',
    accessibilityLabel: name,
    accessibilityValue: { text: twoDigits(centred) },
    accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
    onAccessibilityAction: ({ nativeEvent }) => {
      motor.step(nativeEvent.actionName === 'increment' ? 1 : -1);
      // React Native makes Android read a new slider value only if that has no `text`.
      say(twoDigits(motor.centredValue()));
    },
  },
  rows: { importantForAccessibility: 'no-hide-descendants' },
});

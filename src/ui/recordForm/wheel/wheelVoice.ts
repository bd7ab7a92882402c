import { AccessibilityInfo, type ScrollViewProps, type ViewProps } from 'react-native';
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
    accessibilityValue: { text: `${centred}` },
    accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
    onAccessibilityAction: ({ nativeEvent }) => {
      motor.step(nativeEvent.actionName === 'increment' ? 1 : -1);
      // Android says by itself how far a slider is, but not what it says in words.
      AccessibilityInfo.announceForAccessibility(`${motor.centredValue()}`);
    },
  },
  rows: { importantForAccessibility: 'no-hide-descendants' },
});

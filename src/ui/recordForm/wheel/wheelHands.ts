import type { PressableProps, ScrollViewProps } from 'react-native';
import type { WheelMotor } from './wheelMotor';

type Hands = { column: ScrollViewProps; row: PressableProps };

/** How a person takes hold of a column. A phone's scroll view says so itself. */
export const wheelHands = (motor: WheelMotor): Hands => ({
  column: { onScrollBeginDrag: motor.hold, onScrollEndDrag: motor.release },
  row: {},
});

import type { PressableProps, ScrollViewProps } from 'react-native';
import type { WheelMotor } from './wheelMotor';

type Hands = { column: ScrollViewProps; row: PressableProps };

/** Reports when a person holds a column. A phone's scroll view has events for it. */
export const wheelHands = (motor: WheelMotor): Hands => ({
  column: { onScrollBeginDrag: motor.hold, onScrollEndDrag: motor.release },
  row: {},
});

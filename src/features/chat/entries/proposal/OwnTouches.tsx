import { View, type ViewProps } from 'react-native';

const claim = () => true;

/** A finger that rests on a form or a sheet is no long press on the answer around it. */
export const OwnTouches = (props: ViewProps) => (
  <View {...props} onStartShouldSetResponder={claim} />
);

import type { RefObject } from 'react';
import type { ViewInstance, ViewProps } from 'react-native';

/** The props with which a view reports every change of its height. */
export const useResized = (
  _view: RefObject<ViewInstance | null>,
  tell: (height: number) => void,
): ViewProps => ({
  onLayout: ({ nativeEvent }) => tell(nativeEvent.layout.height),
});

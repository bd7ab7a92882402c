import type { RefObject } from 'react';
import type { ViewInstance, ViewProps } from 'react-native';

/** What has the view tell its height whenever that changes. */
export const useResized = (
  _view: RefObject<ViewInstance | null>,
  tell: (height: number) => void,
): ViewProps => ({
  onLayout: ({ nativeEvent }) => tell(nativeEvent.layout.height),
});

import type { ViewInstance, ViewProps } from 'react-native';
import { noteOpener } from './opener';

/**
 * Actions for the screen reader's menu, for people who can't swipe, long-press or reach a small
 * button: `{...readerActions({ Изменить: edit })}`.
 */
export function readerActions(
  known: Record<string, (() => void) | false | undefined>,
): Pick<ViewProps, 'accessibilityActions' | 'onAccessibilityAction'> {
  const names = Object.keys(known).filter((name) => known[name]);
  return {
    accessibilityActions: names.map((name) => ({ name, label: name })),
    onAccessibilityAction: ({ nativeEvent, currentTarget }) => {
      const action = known[nativeEvent.actionName];
      if (!action) return;
      noteOpener(currentTarget as ViewInstance);
      action();
    },
  };
}

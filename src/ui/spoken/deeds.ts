import type { ViewInstance, ViewProps } from 'react-native';
import { noteOpener } from './opener';

/**
 * What can be done with a thing beyond pressing it. A screen reader offers it in its menu of actions,
 * for whoever can't swipe, hold or reach a small button: `{...deeds({ Изменить: edit })}`.
 */
export function deeds(
  known: Record<string, (() => void) | false | undefined>,
): Pick<ViewProps, 'accessibilityActions' | 'onAccessibilityAction'> {
  const names = Object.keys(known).filter((name) => known[name]);
  return {
    accessibilityActions: names.map((name) => ({ name, label: name })),
    onAccessibilityAction: ({ nativeEvent, currentTarget }) => {
      const deed = known[nativeEvent.actionName];
      if (!deed) return;
      noteOpener(currentTarget as ViewInstance);
      deed();
    },
  };
}

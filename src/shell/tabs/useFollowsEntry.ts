import { useEffect, useState } from 'react';
import { isOnEntryStage } from '../routeAreas';

/** Whether the last screen outside the tabs was one of those for signing in. */
let isEntryLast = false;

/** Notes the screens that may be followed by the tabs. `area` is the first segment of the route. */
export function useNotedArea(area?: string) {
  useEffect(() => {
    if (area && area !== '(tabs)') isEntryLast = isOnEntryStage(area);
  }, [area]);

  // Android may close the window but keep the process. The next start doesn't follow anything.
  useEffect(
    () => () => {
      isEntryLast = false;
    },
    [],
  );
}

/** Whether the tabs were mounted right after a screen for signing in. */
export function useFollowsEntry() {
  const [followsEntry] = useState(() => isEntryLast);
  return followsEntry;
}

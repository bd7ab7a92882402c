import { useSystemBack } from './useSystemBack';

/** For what lies over a screen without being a sheet: the way back is its own, the screen stays. */
export function useWayBack(close: () => void) {
  useSystemBack(() => {
    close();
    return true;
  });
}

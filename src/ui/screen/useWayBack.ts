import { useSystemBack } from './useSystemBack';

/** For an overlay that isn't a sheet: the back button closes only the overlay, not the screen. */
export function useWayBack(close: () => void) {
  useSystemBack(() => {
    close();
    return true;
  });
}

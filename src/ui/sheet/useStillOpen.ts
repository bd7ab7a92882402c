import { useEffect, useRef } from 'react';

/** For a slow answer, which may find its sheet closed, or open for something else. */
export function useStillOpen(visible: boolean) {
  const isInSight = useRef(visible);
  useEffect(() => {
    isInSight.current = visible;
    return () => {
      isInSight.current = false;
    };
  }, [visible]);
  return isInSight;
}

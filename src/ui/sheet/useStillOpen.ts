import { useEffect, useRef } from 'react';

/** For late responses, which may find their sheet closed, or open for something else. */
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

import { useEffect, useState } from 'react';

/**
 * Whether a form has only just appeared. A text field isn't a `Press`: the second half of a quick
 * double tap would focus one that appears under the finger.
 */
export function useIsNew(): boolean {
  const [isNew, setNew] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setNew(false), 300);
    return () => clearTimeout(timer);
  }, []);
  return isNew;
}

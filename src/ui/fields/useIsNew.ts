import { useEffect, useState } from 'react';

/**
 * Whether a form has come up this moment. A text field isn't a `Press`: the second half of a quick
 * double tap would put the cursor into one that has just appeared under the finger.
 */
export function useIsNew(): boolean {
  const [isNew, setNew] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setNew(false), 300);
    return () => clearTimeout(timer);
  }, []);
  return isNew;
}

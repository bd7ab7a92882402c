import { useState } from 'react';

/** Counts how often a sheet has opened. As a `key` it gives each opening contents of its own. */
export function useOpening(visible: boolean): number {
  const [{ count, wasVisible }, setSeen] = useState({ count: 0, wasVisible: false });
  if (visible !== wasVisible) {
    setSeen({ count: visible ? count + 1 : count, wasVisible: visible });
  }
  return count;
}

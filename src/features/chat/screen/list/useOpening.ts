import { type RefObject, useState } from 'react';
import type { LongListRef } from '@/ui/lists/LongList';
import type { Row } from './rows';

/**
 * The list opens on the rows that it was given first, and news wait until it stands at its end. Any
 * that come while it is still on its way there leave it halfway up, or at the top.
 */
export function useOpening(list: RefObject<LongListRef | null>, rows: readonly Row[]) {
  const [first] = useState(rows);
  const [isOpen, setOpen] = useState(false);

  const open = async () => {
    // Its own way there may not be over when it says so, and ends where rows of a guessed height do.
    await list.current?.scrollToEnd({ animated: false });
    setOpen(true);
  };

  return { rows: isOpen ? rows : first, open };
}

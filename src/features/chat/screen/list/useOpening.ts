import { type RefObject, useState } from 'react';
import type { LongListRef } from '@/ui/lists/LongList';
import { lastAnswerOf, type Row } from './rows';

/**
 * The list opens on the rows that it was given first, and shows once they have been measured. News
 * in those few frames would make it give up halfway to its end, or at the top.
 */
export function useOpening(list: RefObject<LongListRef | null>, rows: readonly Row[]) {
  const [first] = useState(rows);
  const [isOpen, setOpen] = useState(false);

  const open = () => {
    // Its own way there may not be over yet, and knows nothing of what has waited.
    void list.current?.scrollToEnd({ animated: false });
    setOpen(true);
  };

  // Whoever listens begins where others look. News speaks for itself.
  const last = lastAnswerOf(first);
  const readFirst = last === lastAnswerOf(rows) ? last : undefined;

  return { rows: isOpen ? rows : first, readFirst, open };
}

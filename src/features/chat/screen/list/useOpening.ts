import { type RefObject, useState } from 'react';
import type { LongListRef } from '@/ui/lists/LongList';
import { lastAnswerOf, type Row } from './rows';

/**
 * The list mounts with its first rows, and shows new ones only after these have been measured. A
 * change in those few frames would stop it halfway to its end, or at the top.
 */
export function useOpening(list: RefObject<LongListRef | null>, rows: readonly Row[]) {
  const [first] = useState(rows);
  const [isOpen, setOpen] = useState(false);

  const open = () => {
    // The list may still be scrolling to the end of its first rows, without those held back.
    void list.current?.scrollToEnd({ animated: false });
    setOpen(true);
  };

  // The screen reader starts at the last answer, where sighted users look. New ones are announced.
  const last = lastAnswerOf(first);
  const readFirst = last === lastAnswerOf(rows) ? last : undefined;

  return { rows: isOpen ? rows : first, readFirst, open };
}

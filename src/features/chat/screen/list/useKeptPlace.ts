import type { RefObject } from 'react';
import type { LongListRef } from '@/ui/lists/LongList';
import { KEEP_PLACE, type Row } from './rows';

/** The rows to draw, and how the list keeps its place under them. A phone's does that by itself. */
export const useKeptPlace = (_list: RefObject<LongListRef | null>, rows: readonly Row[]) => ({
  rows,
  keepPlace: KEEP_PLACE,
});

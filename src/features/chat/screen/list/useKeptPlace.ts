import type { RefObject } from 'react';
import type { LongListRef } from '@/ui/lists/LongList';
import { KEEP_PLACE, type Row } from './rows';

/** The rows to render, and how the list keeps its position. On a phone it does so by itself. */
export const useKeptPlace = (_list: RefObject<LongListRef | null>, rows: readonly Row[]) => ({
  rows,
  keepPlace: KEEP_PLACE,
});

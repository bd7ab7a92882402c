import type { RefObject } from 'react';
import type { ViewInstance } from 'react-native';
import { useReaderBack } from '@/ui/spoken/useReaderBack';

type Layer = RefObject<ViewInstance | null>;

/**
 * Keyboard and screen reader users continue in `over` while it covers `under`, and afterwards where
 * they were before. Spread the result on `under`.
 *
 * On a phone, each overlay decides by itself where the screen reader begins.
 */
export const useFocusOver = (isCovering: boolean, _over: Layer, _under: Layer) =>
  useReaderBack(isCovering);

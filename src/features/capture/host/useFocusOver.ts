import type { RefObject } from 'react';
import type { ViewInstance } from 'react-native';
import { useReaderBack } from '@/ui/spoken/useReaderBack';

type Layer = RefObject<ViewInstance | null>;

/**
 * Whoever uses keys or a screen reader goes on in `over` while it covers `under`, and then from
 * where they had been. What comes back goes on `under`.
 *
 * On a phone each overlay says itself where it is read first.
 */
export const useFocusOver = (isCovering: boolean, _over: Layer, _under: Layer) =>
  useReaderBack(isCovering);

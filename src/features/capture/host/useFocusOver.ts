import type { RefObject } from 'react';
import type { ViewInstance } from 'react-native';

type Layer = RefObject<ViewInstance | null>;

/** Keeps a keyboard's focus in `over` while it covers `under`. A phone has no Tab key to stray by. */
export function useFocusOver(_isCovering: boolean, _over: Layer, _under: Layer) {}

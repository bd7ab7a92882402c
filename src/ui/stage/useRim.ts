import type { ViewStyle } from 'react-native';
import { ENTRY_CANVAS } from '@/design';
import { useEntryStage } from './EntryStageTheme';

// An outline would hide the browser's mark of what has the focus.
const rim: ViewStyle = { boxShadow: `0 0 0 4px ${ENTRY_CANVAS}` };

/** Bare ground around a dark chip: the cells behind it would fray its edge. */
export const useRim = () => (useEntryStage() ? rim : undefined);

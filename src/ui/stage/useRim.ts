import type { ViewStyle } from 'react-native';
import { ENTRY_CANVAS } from '@/design';
import { useEntryStage } from './EntryStageTheme';

// Not an outline, which would hide the browser's focus ring.
const rim: ViewStyle = { boxShadow: `0 0 0 4px ${ENTRY_CANVAS}` };

/** Empty background around a dark chip: the stage's pattern of cells would fray its edge. */
export const useRim = () => (useEntryStage() ? rim : undefined);

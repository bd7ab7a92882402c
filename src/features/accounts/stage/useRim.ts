import type { ViewStyle } from 'react-native';
import { useEntryStage } from './EntryStageTheme';
import { ENTRY_CANVAS } from './stagePalette';

const rim: ViewStyle = { outlineColor: ENTRY_CANVAS, outlineStyle: 'solid', outlineWidth: 4 };

/** Bare ground around a dark chip: the cells behind it would fray its edge. */
export const useRim = () => (useEntryStage() ? rim : undefined);

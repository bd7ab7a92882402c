import type { ViewProps } from 'react-native';
import type { useReaderBack as phone } from './useReaderBack';

export const readersPress: ViewProps = {};

/** A browser's reader follows the keyboard's focus. */
export const useReaderBack: typeof phone = () => readersPress;

import type { ViewProps } from 'react-native';
import type { useReaderBack as phone } from './useReaderBack';

export const readersPress: ViewProps = {};

/** In a browser, screen readers follow the keyboard focus. */
export const useReaderBack: typeof phone = () => readersPress;

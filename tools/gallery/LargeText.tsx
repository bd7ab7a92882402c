import { createElement } from 'react';
import { Platform } from 'react-native';

// react-native-web marks every text with `dir="auto"`. A nested text must not be enlarged twice.
const STYLE = '[dir=auto], input, textarea { zoom: 1.3 } [dir=auto] [dir=auto] { zoom: 1 }';

/** Simulates large text, which is a system setting on phones, but not in a browser. */
export const LargeText = () => (Platform.OS === 'web' ? createElement('style', null, STYLE) : null);

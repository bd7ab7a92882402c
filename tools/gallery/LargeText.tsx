import { createElement } from 'react';
import { Platform } from 'react-native';

// react-native-web marks every text with `dir="auto"`; a text inside a text must not grow twice.
const STYLE = '[dir=auto], input, textarea { zoom: 1.3 } [dir=auto] [dir=auto] { zoom: 1 }';

/** On a phone the system's own setting makes text larger. A browser has none, so this stands in. */
export const LargeText = () => (Platform.OS === 'web' ? createElement('style', null, STYLE) : null);

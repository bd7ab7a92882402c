import type { KeyDownEvent } from 'react-native';

/** react-native-web supports the space bar for buttons only: switches and check boxes need this. */
export const pressBySpace = (press: () => void) => ({
  onKeyDown: (event: KeyDownEvent) => {
    const { key, repeat } = event.nativeEvent;
    if (key !== ' ' && key !== 'Enter') return;
    // The row around the control may be a real <button>, which the browser would press as well.
    event.preventDefault();
    event.stopPropagation();
    if (key === ' ' && !repeat) press();
  },
});

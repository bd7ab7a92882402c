import type { KeyDownEvent } from 'react-native';

/** react-native-web gives the space bar to buttons only; switches and check boxes live by it too. */
export const pressBySpace = (press: () => void) => ({
  onKeyDown: (event: KeyDownEvent) => {
    const { key, repeat } = event.nativeEvent;
    if (key !== ' ' && key !== 'Enter') return;
    // A row around the control is a real <button>, which the browser would press as well.
    event.preventDefault();
    event.stopPropagation();
    if (key === ' ' && !repeat) press();
  },
});

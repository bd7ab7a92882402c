import { useState } from 'react';

/** For controls that look different under the finger. */
export function usePressed() {
  const [pressed, setPressed] = useState(false);
  return {
    pressed,
    pressHandlers: { onPressIn: () => setPressed(true), onPressOut: () => setPressed(false) },
  };
}

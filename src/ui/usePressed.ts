import { useState } from 'react';

/** For controls that look different while they are pressed. */
export function usePressed() {
  const [pressed, setPressed] = useState(false);
  return {
    pressed,
    pressHandlers: { onPressIn: () => setPressed(true), onPressOut: () => setPressed(false) },
  };
}

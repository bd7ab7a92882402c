import { type ReactNode, useEffect, useState } from 'react';
import { Beneath } from './Beneath';
import { noteWindow } from './opener';
import { createWindow } from './windows';

/** Wraps a modal window, such as a sheet: news of the covered screen waits until it has closed. */
export function OverScreens({ children }: { children: ReactNode }) {
  const [window] = useState(createWindow);

  useEffect(() => {
    const close = window.open();
    const goOn = noteWindow();
    return () => {
      close();
      goOn();
    };
  }, [window]);

  return <Beneath value={window.isBeneath}>{children}</Beneath>;
}

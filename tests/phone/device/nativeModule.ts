import { listen, tell } from './events';
import { addModule } from './process';

/** Registers a native module where the app's packages look for it. */
export function provide(name: string, members: object) {
  const emit = (event: string, value?: unknown) => tell(`${name}.${event}`, value);
  const addListener = (event: string, listener: (value?: unknown) => void) =>
    listen(`${name}.${event}`, listener);
  addModule(name, { addListener, emit, ...members });
  return { emit };
}

import { forgetListeners } from './events';

const provided = new Map<string, object>();
export const addModule = (name: string, module: object) => void provided.set(name, module);

/** An app that has ended gets no more responses from the phone. */
function unanswered() {
  return new Promise(() => {});
}

const { setTimeout, setInterval } = globalThis;
type Start = (callback: (...given: unknown[]) => void, ...rest: unknown[]) => NodeJS.Timeout;

/** The app's timers: they don't keep Node.js running, and do nothing once the app has ended. */
const timersOf = (isAlive: () => boolean) => {
  const quietly =
    (start: Start): Start =>
    (callback, ...rest) =>
      start((...given) => isAlive() && callback(...given), ...rest).unref();
  return { setTimeout: quietly(setTimeout as Start), setInterval: quietly(setInterval as Start) };
};

/** Starts the app's process and returns what ends it. Until then, its native modules respond. */
export function beginProcess() {
  let isAlive = true;
  Object.assign(
    globalThis,
    timersOf(() => isAlive),
  );
  const modules = globalThis.expo.modules as unknown as Record<string, object>;
  for (const [name, module] of provided) {
    modules[name] = new Proxy(module, {
      get: (members, member) => (isAlive ? Reflect.get(members, member) : unanswered),
    });
  }
  return () => {
    isAlive = false;
    forgetListeners();
  };
}

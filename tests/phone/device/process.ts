import { forgetListeners } from './events';

const provided = new Map<string, object>();
export const addModule = (name: string, module: object) => void provided.set(name, module);

/** What a dead process still asks of the phone is never answered. */
function unanswered() {
  return new Promise(() => {});
}

const { setTimeout, setInterval } = globalThis;
type Start = (callback: (...given: unknown[]) => void, ...rest: unknown[]) => NodeJS.Timeout;

/** The app's timers: they keep nobody waiting, and are silent once it has ended. */
const timersOf = (isAlive: () => boolean) => {
  const quietly =
    (start: Start): Start =>
    (callback, ...rest) =>
      start((...given) => isAlive() && callback(...given), ...rest).unref();
  return { setTimeout: quietly(setTimeout as Start), setInterval: quietly(setInterval as Start) };
};

/** Begins the app's process and returns what ends it. Until then its native modules answer. */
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

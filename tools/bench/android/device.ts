/*
 * Runs the bundle in a separate JavaScript context and counts the modules as their factories are
 * called. `startApp` first sets up the globals that the bundle reads while loading, then evaluates
 * it, replaces `fetch` and starts the app. React Native draws through `surface`, which hands over
 * each finished tree. From that tree come the words for `onPicture` and the safe area providers,
 * which then get their insets and let the app render further.
 */
import vm from 'node:vm';

// A simulated phone with just enough for the app's Android bundle to render its first screens.
// Their look doesn't matter, only which modules were loaded by then.

type Members = Record<string, unknown>;
/**
 * `tag` stays the same when a node is cloned. `handle` comes from React and is given back with an
 * event, to say which component it is for.
 */
type Node = { tag: number; view: string; props: Members; handle: unknown; children: Node[] };
type Define = (factory: (...given: unknown[]) => unknown, id: number, uses: number[]) => void;

export type Phone = {
  /** The contents of secure storage, left by earlier visits. */
  vault: Record<string, string>;
  /** The URL of the family service. */
  service: string;
  /** Called after each render with the visible texts and the number of loaded modules. */
  onPicture: (words: string[], modules: number) => void;
};

const SCREEN = { width: 390, height: 844 };
const INSETS = { top: 24, bottom: 16, left: 0, right: 0 };
const FONTS = [
  ...['400Regular', '500Medium', '600SemiBold', '700Bold', '800ExtraBold'].map(
    (face) => `Onest_${face}`,
  ),
  ...['600SemiBold', '700Bold', '800ExtraBold'].map((face) => `Geologica_${face}`),
];

/** The base classes of Expo's native modules. On a phone they come from C++. */
const EXPO_CLASSES = `
  globalThis.global = globalThis;
  class EventEmitter {
    addListener() { return { remove() {} }; }
    removeListener() {}
    removeAllListeners() {}
    emit() {}
    listenerCount() { return 0; }
  }
  class NativeModule extends EventEmitter {}
  class SharedObject extends EventEmitter { release() {} }
  class SharedRef extends SharedObject {}
  globalThis.expo = {
    EventEmitter, NativeModule, SharedObject, SharedRef,
    uuidv4: () => 'id',
    uuidv5: () => 'id',
    getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }),
    installOnUIRuntime() {},
  };
`;

const screen = { ...SCREEN, scale: 3, fontScale: 1 };
/**
 * What `getConstants` returns for these modules. Any other module gets an empty object.
 */
const CONSTANTS: Record<string, Members> = {
  AppState: { initialAppState: 'active' },
  DeviceInfo: { Dimensions: { window: screen, screen } },
  I18nManager: { isRTL: false, localeIdentifier: 'ru_RU' },
  PlatformConstants: { Version: 34, Release: '14', uiMode: 'normal', reactNativeVersion: {} },
  SourceCode: { scriptURL: 'file:///app' },
};

/** Modules by which the app would recognise a development build. */
const ABSENT =
  /^(EXDevLauncher|ExpoGo|ExpoUpdates|ExponentKernel|NativeModulesProxy|NativeUnimoduleProxy)$/;

/** Starts the bundle like a tap on the app's icon. Reduced motion, so that no splash covers it. */
export function startApp(code: string, { vault, service, onPicture }: Phone) {
  // The app's own chatter is silenced, but its errors still show. The caller prints with Node's
  // console, which this doesn't touch.
  const context = vm.createContext({ console: { ...console, log() {}, info() {}, warn() {} } });
  vm.runInContext(EXPO_CLASSES, context);
  const phone = vm.runInContext('globalThis', context);

  let modules = 0;
  let define: Define | undefined;
  // The bundle sets `__d` itself, so the setter catches its function and wraps it, and later calls
  // get the wrapper. The count grows when a factory runs, not when it is defined: a module that is
  // in the bundle but never required isn't counted.
  Object.defineProperty(phone, '__d', {
    get: () => define,
    set(original: Define) {
      define = (factory, id, uses) =>
        original(
          (...given) => {
            modules += 1;
            return factory(...given);
          },
          id,
          uses,
        );
    },
  });

  // Members listed here go before the general answers below. The list of fonts is made with the
  // context's own `Array`, since one from outside would fail `instanceof Array` in there.
  const known: Record<string, Members> = {
    ExpoFontLoader: { getLoadedFonts: () => phone.Array.from(FONTS) },
    ExpoSecureStore: { getValueWithKeyAsync: async (key: string) => vault[key] ?? null },
    ExponentConstants: {
      manifest: JSON.stringify({ name: 'Тамиро', slug: 'tamiro', scheme: 'tamiro', extra: {} }),
      executionEnvironment: 'bare',
    },
    IntentAndroid: { getInitialURL: async () => null },
    NativeMicrotasksCxx: { queueMicrotask },
    NativePerformanceCxx: { now: () => performance.now() },
    ExceptionsManager: {
      reportException({ message }: { message: string }) {
        throw new Error(`The app has failed on the phone: ${message}`);
      },
    },
  };

  /** All other modules accept every call and return nothing. */
  function answer(module: string, member: string) {
    // The order matters: the first rule that fits wins. So `getConstants` never reaches the later
    // rules, and a name like `createThingAsync` would give an object, not a promise. `loadAsync`
    // gives a promise of null, and a capitalised name like `Player` gives a class that can be
    // extended.
    if (member === 'getConstants') return () => CONSTANTS[module] ?? {};
    if (member === 'addListener') return () => ({ remove() {} });
    if (/^[A-Z][a-z]/.test(member)) return phone.expo.SharedObject;
    if (member.startsWith('create')) return () => ({});
    return () => (member.endsWith('Async') ? phone.Promise.resolve(null) : undefined);
  }
  const native = new Map<string, object>();
  function moduleNamed(name: string) {
    if (ABSENT.test(name)) return null;
    // The same name gives the same object each time, as code may compare modules or keep them.
    const module =
      native.get(name) ??
      new Proxy(
        {},
        {
          // With a `then` the module would look like a promise. That `then` would never call back,
          // so an `await` of the module would hang.
          get: (_, member) =>
            typeof member === 'string' && member !== 'then'
              ? (known[name]?.[member] ?? answer(name, member))
              : undefined,
        },
      );
    native.set(name, module);
    return module;
  }
  const allModules = new Proxy({}, { get: (_, name) => moduleNamed(String(name)) });

  // Does nothing until the renderer registers its handler below.
  let tell = (_handle: unknown, _event: string, _details: object) => {};
  const told = new Set<number>();

  /** Sends the safe area's insets. The app renders nothing before it has them. */
  function tellInsets({ tag, view, handle }: Node) {
    // Each provider is told only once, and by its tag, because every commit may bring a new copy
    // of the node. Without this, each render would send the insets again.
    if (view !== 'RNCSafeAreaProvider' || told.has(tag)) return;
    told.add(tag);
    const frame = { x: 0, y: 0, ...SCREEN };
    // Sent after the current commit has ended. `tell` is read only then, so a handler that was
    // registered in the meantime is used.
    setTimeout(() => tell(handle, 'topInsetsChange', { insets: INSETS, frame }));
  }

  phone.expo.modules = allModules;
  Object.assign(phone, {
    RN$Bridgeless: true,
    _REANIMATED_IS_REDUCED_MOTION: true,
    __turboModuleProxy: moduleNamed,
    nativeModuleProxy: allModules,
    __workletsModuleProxy: moduleNamed('Worklets'),
    __reanimatedModuleProxy: moduleNamed('Reanimated'),
    // A new context has only the language's own built-ins. Timers, text encoders, URLs and the
    // like have to be handed in.
    nativePerformanceNow: () => performance.now(),
    ...{ atob, btoa, TextDecoder, TextEncoder, URL, URLSearchParams, queueMicrotask },
    ...{ setTimeout, clearTimeout, setInterval, clearInterval, setImmediate, clearImmediate },
    // About sixty frames a second.
    requestAnimationFrame: (draw: (now: number) => void) =>
      setTimeout(() => draw(performance.now()), 16),
    cancelAnimationFrame: clearTimeout,
    nativeFabricUIManager: surface((nodes) => {
      // The picture goes out before the insets, so it shows the modules that this very render
      // needed.
      onPicture(nodes.flatMap(wordsOf), modules);
      for (const node of nodes.flatMap(withAll)) tellInsets(node);
    }),
  });
  // The proxy has no trap for setting, so this lands in `methods`, where its getter finds it.
  phone.nativeFabricUIManager.registerEventHandler = (handler: typeof tell) => {
    tell = handler;
  };

  // Modules that the native side may call. They are registered as functions that make them, so one
  // is loaded only when it is asked for.
  const callable: Record<string, () => { runApplication: (name: string, of: object) => void }> = {};
  phone.RN$registerCallableModule = (name: string, make: (typeof callable)[string]) => {
    callable[name] = make;
  };

  new vm.Script(code).runInContext(context);
  // By now React Native has installed its own `fetch`, which would need native code.
  phone.fetch = (url: string, { signal: _, ...request }: RequestInit = {}) => {
    // Only the path and the query are kept, and the host becomes the test service: `/tasks?done=1`
    // is asked from `service` followed by exactly that. `signal` is left out, since Node's `fetch`
    // accepts only its own kind.
    const { pathname, search } = new URL(url);
    return fetch(service + pathname + search, request);
  };
  callable.AppRegistry?.().runApplication('main', { rootTag: 1, initialProps: {}, fabric: true });
}

/**
 * Goes depth first, so the words come in the order of the tree. Only raw text has words of its
 * own.
 */
const wordsOf = (node: Node): string[] =>
  node.view === 'RCTRawText' ? [String(node.props.text)] : node.children.flatMap(wordsOf);
const withAll = (node: Node): Node[] => [node, ...node.children.flatMap(withAll)];

/** The native side of React Native's renderer. */
function surface(onDrawn: (nodes: Node[]) => void) {
  // New props are laid over the old ones, so a prop that isn't mentioned stays. Without new
  // children the copy shares the original's array.
  const copy = (node: Node, props?: Members, children = node.children): Node => ({
    ...node,
    props: { ...node.props, ...props },
    children,
  });
  const methods: Members = {
    createNode: (tag: number, view: string, _root: number, props: Members, handle: unknown) => ({
      ...{ tag, view, props, handle },
      children: [],
    }),
    cloneNode: (node: Node) => copy(node),
    cloneNodeWithNewProps: copy,
    // Without children the copy starts with a new empty list, not the original's, because the
    // renderer then appends to it.
    cloneNodeWithNewChildren: (node: Node, children: Node[] = []) => copy(node, {}, children),
    // Takes either the children followed by the props, or the props alone. In the second case the
    // copy starts empty and is filled by `appendChild`.
    cloneNodeWithNewChildrenAndProps(node: Node, ...[first, second]: (Members | Node[])[]) {
      return Array.isArray(first) ? copy(node, second as Members, first) : copy(node, first, []);
    },
    createChildSet: () => [],
    appendChild(node: Node, child: Node) {
      node.children.push(child);
      return node;
    },
    appendChildToSet: (set: Node[], child: Node) => void set.push(child),
    completeRoot: (_root: number, nodes: Node[]) => onDrawn(nodes),
    unstable_DefaultEventPriority: 16,
    unstable_getCurrentEventPriority: () => 16,
  };
  // Whatever else the renderer calls does nothing, instead of failing as not a function.
  return new Proxy(methods, { get: (_, name: string) => methods[name] ?? (() => {}) });
}

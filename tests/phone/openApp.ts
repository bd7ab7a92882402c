import { setTimeout as pause } from 'node:timers/promises';
import { jest } from '@jest/globals';
import { StyleSheet } from 'react-native';
import type { TestInstance } from 'test-renderer';
import { phone } from './device/phone';
import { beginProcess } from './device/process';
import { bringTo } from './device/reactNative';
import { listenTo } from './screenReader/listenTo';
import { textsOf } from './textsOf';

type Name = string | RegExp;

/** What «Назад» closes is animated first. */
const BACK_TAKES_MS = 600;
const LAST_WORDS_MS = 200;
/** No screen reader user finds a stop any sooner. */
const FOUND_MS = 400;
/** Attempts are counted, because the clock runs on while Babel compiles new files. */
const LOOKS = 200;
const LOOKS_UNTIL_QUIET = 20;

export type App = Awaited<ReturnType<typeof openApp>>;
let close = async () => {};

/** Ends the app's process. What is on the phone stays there. */
export const closeApp = () => close();

/** A button ignores presses while disabled, and right after it has appeared or was pressed. */
function isDeaf(node: TestInstance): boolean {
  const { pointerEvents, style, accessibilityState } = node.props;
  return (
    accessibilityState?.disabled ||
    [pointerEvents, StyleSheet.flatten(style)?.pointerEvents].includes('none') ||
    (node.parent !== null && isDeaf(node.parent))
  );
}

/** Starts the app as a press on its icon does: nothing of an earlier start is left in memory. */
export async function openApp() {
  await closeApp();
  jest.resetModules();
  const endProcess = beginProcess();

  const { createElement } = await import('react');
  const { BackHandler, DeviceEventEmitter } = await import('react-native');
  const { fireEvent, render } = await import('@testing-library/react-native/pure');
  const { ExpoRoot } = await import('expo-router/build/ExpoRoot');
  const { getMockContext } = await import('expo-router/build/testing-library/mock-config');
  const { navigationRef } = await import('expo-router/build/global-state/navigationRef');
  const { getRouteInfoFromState } = await import(
    'expo-router/build/global-state/getRouteInfoFromState'
  );

  let hasLeft = false;
  BackHandler.exitApp = () => {
    hasLeft = true;
  };
  let isRendered = false;
  const reader = listenTo(() => (isRendered ? (windows().at(-1) ?? screen.container) : undefined));
  const draw = () => render(createElement(ExpoRoot, { context: getMockContext('./src/routes') }));
  let screen = await draw();
  isRendered = true;
  close = async () => {
    close = async () => {};
    // Android puts an app into the background before it ends it: the last changes are saved then.
    bringTo('background');
    await pause(LAST_WORDS_MS);
    endProcess();
    await screen.unmount();
    bringTo('active');
  };

  // At its start, the app reads the phone's storage before there is any screen.
  const path = () =>
    navigationRef.isReady() ? getRouteInfoFromState(navigationRef.getRootState()).pathname : '';
  const words = () => textsOf(screen.toJSON()).join(' | ');

  /** Waits until `find` has a result. If there is none, the error says what was on the screen. */
  async function waitFor<Answer>(
    what: string,
    find: () => Answer | undefined | false | Promise<Answer | undefined | false>,
  ) {
    for (let look = 0; look < LOOKS; look += reader.isSilent() ? 1 : 0) {
      reader.hearChanges();
      const found = await find();
      if (found) return found;
      await pause(50);
    }
    const calls = phone.nativeCalls.map((call) => call.join(' ')).join(', ');
    const seen = phone.hasScreenReader ? reader.stops().join(' | ') : words();
    throw new Error(`Waited for ${what}. ${path()}: ${seen}\nCalled on the phone: ${calls}`);
  }

  /** Everything that the screen reader says by itself until it is silent. */
  async function listen() {
    const heard: string[] = [];
    for (let look = 0; look < LOOKS_UNTIL_QUIET; look = reader.isSilent() ? look + 1 : 0) {
      await pause(50);
      heard.push(...reader.heard());
    }
    return heard;
  }

  const named = (name: Name) => [
    ...screen.queryAllByLabelText(name),
    ...screen.queryAllByText(name),
  ];
  const windows = () =>
    screen.container.queryAll(({ props }: TestInstance) => Boolean(props.onRequestClose));

  return {
    path,
    words,
    wait: pause,
    waitFor,

    /** What the screen reader reads at each swipe, from the first stop to the last. */
    stops: reader.stops,
    /**
     * Everything that it has finished saying by itself since the last call, with repetitions.
     * «Засчит…» was interrupted by a move of the screen reader.
     */
    heard: reader.heard,
    listen,
    /**
     * The announcements about something, of which there must be one. A repetition would follow
     * closely.
     */
    async hear(about: RegExp) {
      const heard: string[] = [];
      const find = () =>
        heard.push(...reader.heard()) > 0 && heard.some((said) => about.test(said));
      await waitFor(`${about} to be heard`, find).catch((error) => {
        throw new Error(`${error.message}\nHeard: ${heard.join(' | ')}`);
      });
      return [...heard, ...(await listen())].filter((said) => about.test(said));
    },
    /** The stop to which the app last moved the screen reader. */
    focus: reader.focus,
    /** What a swipe from there would read. */
    next: reader.next,
    /**
     * A double tap on a stop, or an action of its menu. `name` is the beginning of the stop, which
     * may have only just appeared.
     */
    async act(name: Name, action?: string) {
      await pause(FOUND_MS);
      await waitFor(`the stop «${name}»`, () => {
        const stop = reader.find(name);
        return stop && reader.act(stop, action);
      });
    },
    see: (text: Name) =>
      waitFor(`«${text}»`, () =>
        typeof text === 'string' ? words().includes(text) : text.test(words()),
      ),

    async press(name: Name, which = 0) {
      const button = await waitFor(`«${name}» to press`, () => {
        const found = named(name)[which];
        return found && !isDeaf(found) && found;
      });
      await fireEvent.press(button);
    },

    /** Scrolls the tab that was opened last. */
    async scrollTo(y: number) {
      const page = screen.container
        .queryAll(({ props }: TestInstance) => Boolean(props.onScroll))
        .at(-1);
      const size = { width: 412, height: 8000 };
      const nativeEvent = {
        contentOffset: { x: 0, y },
        contentSize: size,
        layoutMeasurement: size,
      };
      if (page) await fireEvent.scroll(page, { nativeEvent });
    },

    async type(name: Name, text: string) {
      const field = await waitFor(
        `«${name}» to write into`,
        () => [...screen.queryAllByLabelText(name), ...screen.queryAllByPlaceholderText(name)][0],
      );
      await fireEvent.changeText(field, text);
    },

    /** Android closes the screen, but keeps the process. Then something opens the app again. */
    async reopen(press = () => {}) {
      bringTo('background');
      await screen.unmount();
      press();
      bringTo('active');
      screen = await draw();
    },

    /** Android's «Назад». The topmost window hears it first. Tells whether the app was left. */
    async back() {
      hasLeft = false;
      const top = windows().at(-1);
      if (top) top.props.onRequestClose();
      else DeviceEventEmitter.emit('hardwareBackPress');
      await pause(BACK_TAKES_MS);
      return hasLeft ? 'left' : 'stayed';
    },
  };
}

import type { TestInstance } from 'test-renderer';
import { listen } from '../device/events';
import { isClickable, isMade } from './androidView';
import { speech } from './speech';
import { actionsOf, changesOf, sayStop, stopsOf, textOf } from './stops';

/** Whether the app's ref is this view of the tests. Only click events have the same object. */
function isDrawnBy(component: unknown, view: TestInstance) {
  if (component === view) return true;
  let fiber = view.unstable_fiber;
  do {
    if (fiber?.stateNode === component) return true;
    fiber = fiber?.return ?? null;
  } while (fiber && typeof fiber.type !== 'string');
  return false;
}

/** The object that a ref to this view holds, and that its events have as their target. */
function componentOf(view: TestInstance): object {
  let fiber = view.unstable_fiber?.return ?? null;
  while (fiber && !fiber.stateNode) fiber = fiber.return;
  return fiber && typeof fiber.type !== 'string' ? fiber.stateNode : view;
}

const rootOf = (view: TestInstance): TestInstance => (view.parent ? rootOf(view.parent) : view);

/** A person who uses the app by its screen reader, window by window. There is none at first. */
export function listenTo(topWindow: () => TestInstance | undefined) {
  const voice = speech();
  let place: TestInstance | undefined;
  let under: { stop: TestInstance; told: unknown[] } | undefined;
  const live = new WeakMap<TestInstance, string>();

  const stops = () => {
    const window = topWindow();
    return window ? stopsOf(window) : [];
  };

  const isMounted = (view: TestInstance) => {
    const window = topWindow();
    return window !== undefined && rootOf(view) === rootOf(window);
  };

  const standOn = (stop: TestInstance) => {
    under = { stop, told: changesOf(stop) };
  };

  /** A change of the focused control is announced before anything that follows from it. */
  function hearControl() {
    if (!under) return;
    const { stop, told } = under;
    standOn(stop);
    const news = changesOf(stop).filter((word) => !told.includes(word));
    if (news.length > 0) voice.say(news.join(', '));
  }

  listen('TalkBack.say', (text) => {
    hearControl();
    voice.say(textOf(text as string));
  });
  const goTo = (component: unknown) => {
    // A busy machine may still be rendering the first screen.
    if (!topWindow()) return void setTimeout(() => goTo(component), 50);
    hearControl();
    const stop = stops().find((view) => isDrawnBy(component, view));
    // Only a stop can get the focus. It is read at once.
    if (!stop) return;
    place = stop;
    standOn(stop);
    voice.cutOff();
    voice.say(sayStop(stop));
  };
  listen('TalkBack.goTo', goTo);

  function hearChanges() {
    hearControl();
    // A live region is announced when it changes, but not when it appears.
    const isLive = ({ props }: TestInstance) =>
      ['polite', 'assertive'].includes(props['aria-live'] ?? props.accessibilityLiveRegion);
    const views = topWindow()?.queryAll((part) => part.type === 'View' && isLive(part)) ?? [];
    for (const view of views) {
      const text = textOf(view);
      if (isMade(view) && live.has(view) && live.get(view) !== text) voice.say(text);
      live.set(view, text);
    }
  }

  return {
    stops: () => stops().map(sayStop),
    focus: () => (place && stops().includes(place) ? sayStop(place) : undefined),
    /** The stop after the focus. Its place counts, since several stops may have the same words. */
    next() {
      const all = stops();
      const at = place ? all.indexOf(place) : -1;
      const stop = at < 0 ? undefined : all[at + 1];
      return stop && sayStop(stop);
    },
    hearChanges,
    heard() {
      hearChanges();
      return voice.take();
    },
    isSilent: voice.isOver,

    find: (name: string | RegExp) =>
      stops().find((stop) =>
        typeof name === 'string' ? sayStop(stop).startsWith(name) : name.test(sayStop(stop)),
      ),

    /** Returns whether the press has reached its stop. */
    async act(stop: TestInstance, action?: string) {
      const { fireEvent } = await import('@testing-library/react-native/pure');
      hearChanges();
      voice.finish();
      standOn(stop);
      const target = componentOf(stop);
      // On a phone, a view knows whether it is still mounted.
      const isConnected = { configurable: true, get: () => isMounted(stop) };
      Object.defineProperty(target, 'isConnected', isConnected);
      if (!action) {
        if (!isClickable(stop)) throw new Error(`Nothing can be pressed at «${sayStop(stop)}»`);
        // Unlike a finger's touch, it has no position and no time.
        let isStopped = false;
        const stopPropagation = () => {
          isStopped = true;
        };
        const click = { nativeEvent: {}, target, currentTarget: target, stopPropagation };
        for (let view: TestInstance | null = stop; view; view = view.parent) {
          view.props.onClickCapture?.({ ...click, currentTarget: componentOf(view) });
        }
        if (isStopped) return false;
        await fireEvent(stop, 'click', click);
        return true;
      }
      const known = actionsOf(stop).find(({ name, label }) => (label ?? name) === action);
      if (!known) throw new Error(`No action «${action}» at «${sayStop(stop)}»`);
      const nativeEvent = { actionName: known.name };
      await fireEvent(stop, 'accessibilityAction', { nativeEvent, currentTarget: target });
      return true;
    },
  };
}

import { useEffect } from 'react';
import {
  Dimensions,
  type GestureResponderEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';
import { createStore, useStore, useStorePart } from '@/data/stores/createStore';
import { COLUMN_MAX } from '@/ui/barMetrics';
import type { MascotLook } from '@/ui/mascot';
import { lookAtPoint } from './lookAtPoint';

// Тамиро looks where the finger goes. Touches and scrolling are kept in stores, so they re-render
// only him and not the screen.

const UP: MascotLook = { x: -0.1, y: -0.6 };
const DOWN: MascotLook = { x: -0.1, y: 0.8 };
const LOOKS_BACK_MS = 1400;

const glance = createStore<MascotLook | undefined>(undefined);
const scrolled = createStore(0);
let lookingBack: ReturnType<typeof setTimeout> | undefined;

function lookTo(look: MascotLook) {
  const current = glance.get();
  if (current?.x !== look.x || current.y !== look.y) glance.set(look);
  clearTimeout(lookingBack);
  lookingBack = setTimeout(() => glance.set(undefined), LOOKS_BACK_MS);
}

/** For `onStartShouldSetResponderCapture`: sees each touch first, and leaves it to its target. */
export function noticeTouch({ nativeEvent: { pageX, pageY } }: GestureResponderEvent): false {
  const window = Dimensions.get('window').width;
  const column = Math.min(window, COLUMN_MAX);
  lookTo(lookAtPoint({ x: pageX - (window - column) / 2, y: pageY }, column));
  return false;
}

/** For `onScroll`. */
export function noticeScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
  const offset = nativeEvent.contentOffset.y;
  const before = scrolled.get();
  if (offset === before) return;
  scrolled.set(offset);
  lookTo(offset > before ? DOWN : UP);
}

export const useGlance = () => useStore(glance);

/** Whether the first `height` points of the screen are scrolled out of view. */
export function useScrolledPast(height: number) {
  // A newly mounted screen starts at the top, without a scroll event.
  useEffect(() => () => scrolled.set(0), []);
  return useStorePart(scrolled, (offset) => offset >= height);
}

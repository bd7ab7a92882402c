import { useEffect, useEffectEvent, useState } from 'react';
import type { GestureResponderEvent, PointerEvent, ViewProps } from 'react-native';
import { useUnderWay } from '@/data/sync/underWay';
import { say } from '@/ui/spoken/say';

/** By then a press has sent its request, and whatever follows an answer has come. */
const SETTLED_MS = 1000;

/**
 * Most controls are disabled while the answer to their last press is on its way. A screen reader would
 * call them unavailable right after that press, as if it had failed: for as long as `isAnswering`, such
 * a control looks enabled to the reader. Pressed again, it says what it is waiting for.
 */
export function useAnswering(isDisabled: boolean) {
  const [pressedAt, setPressedAt] = useState<number | null>(null);
  const isUnderWay = useUnderWay();

  const settle = useEffectEvent(() => {
    if (!isUnderWay()) setPressedAt(null);
  });
  useEffect(() => {
    if (pressedAt === null) return;
    const timer = setInterval(() => settle(), SETTLED_MS);
    return () => clearInterval(timer);
  }, [pressedAt]);

  const isAnswering = isDisabled && pressedAt !== null;
  const sayWhy = ({ target, currentTarget }: PointerEvent) => {
    // A row that is disabled may hold buttons that aren't.
    if (target !== currentTarget) return;
    say(isAnswering && isUnderWay() ? 'Секунду…' : 'Недоступно');
  };

  return {
    isAnswering,
    notePress: (event: GestureResponderEvent) => {
      if (isReadersPress(event)) setPressedAt(Date.now());
    },
    whenDisabled: (isDisabled ? { onClickCapture: sayWhy } : {}) as ViewProps,
  };
}

/** A reader's double tap comes as a click, which happens at no point. */
const isReadersPress = ({ nativeEvent }: GestureResponderEvent) => nativeEvent?.pageX === undefined;

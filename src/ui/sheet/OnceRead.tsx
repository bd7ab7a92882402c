import { type ReactNode, useEffect, useState } from 'react';
import { type PointerEvent, type StyleProp, View, type ViewStyle } from 'react-native';
import { DOUBLE_TAP_MS } from '@/ui/primitives/secondTap';

type Props = {
  /** The position of its row: after the row has moved under a finger, it has to be read again. */
  place?: number;
  /** How long reading takes. The default is enough for a question. */
  ms?: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** Screen readers press by a click event, which `pointerEvents` doesn't stop. */
const stopClick = (event: PointerEvent) => event.stopPropagation();

/**
 * Wraps an answer that can't be undone, or whose question appears by itself. Ignores presses until
 * the question could be read, wherever the finger or the screen reader was.
 */
export function OnceRead({ place = 0, ms = DOUBLE_TAP_MS, style, children }: Props) {
  const [readAt, setReadAt] = useState<number | null>(null);
  const isRead = readAt === place;
  useEffect(() => {
    const timer = setTimeout(() => setReadAt(place), ms);
    return () => clearTimeout(timer);
  }, [place, ms]);
  return (
    <View
      onClickCapture={isRead ? undefined : stopClick}
      style={[style, { pointerEvents: isRead ? 'auto' : 'none' }]}
    >
      {children}
    </View>
  );
}

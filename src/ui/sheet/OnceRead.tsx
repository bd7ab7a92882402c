import { type ReactNode, useEffect, useState } from 'react';
import { type PointerEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { DOUBLE_TAP_MS } from '@/ui/primitives/secondTap';

/** For a whole screen. Covers a second tap up to 1.5 s after the one that opened it. */
export const SCREEN_READING_MS = 1500;

type Props = {
  /** Changes when the same button does something else: it has to be read again. */
  question?: string;
  /** How long reading takes: 0 if it isn't needed. The default is enough for a question. */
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
export function OnceRead({ question = '', ms = DOUBLE_TAP_MS, style, children }: Props) {
  const [lastRead, setLastRead] = useState(ms > 0 ? null : question);
  const isRead = ms === 0 || lastRead === question;
  useEffect(() => {
    const timer = setTimeout(() => setLastRead(question), ms);
    return () => clearTimeout(timer);
  }, [question, ms]);
  return (
    <View
      collapsable={false}
      onClickCapture={isRead ? undefined : stopClick}
      style={[style, !isRead && styles.deaf]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ deaf: { pointerEvents: 'none' } });

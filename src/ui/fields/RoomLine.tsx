/*
 * Shows the given text at once, but passes it on to be spoken only after it has stayed unchanged
 * for a second.
 */
import type { StyleProp, TextStyle } from 'react-native';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useSpokenAtRest } from './useSpokenAtRest';

type Props = { children: string; style?: StyleProp<TextStyle> };

/** How much still fits into a field. */
export const RoomLine = ({ children: room, style }: Props) => (
  <ThemedText {...useSpokenAtRest(room)} variant="subhead" style={style}>
    {room}
  </ThemedText>
);

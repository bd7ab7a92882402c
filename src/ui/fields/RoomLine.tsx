import { useState } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useSpoken } from '@/ui/spoken/useSpoken';
import { roomNews } from './roomLeft';

type Props = { children: string; style?: StyleProp<TextStyle> };

/** Heard as it comes and when nothing more fits: at every letter it would drown the writing. */
export function RoomLine({ children: room, style }: Props) {
  const [first] = useState(room);
  useSpoken(first);
  useSpoken(room === first ? null : roomNews(room));
  return (
    <ThemedText variant="subhead" style={style}>
      {room}
    </ThemedText>
  );
}

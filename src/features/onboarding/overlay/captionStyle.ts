import { StyleSheet } from 'react-native';
import { fontFamily } from '@/design';
import { WHITE } from '../stage';

export const { caption: captionStyle } = StyleSheet.create({
  caption: {
    position: 'absolute',
    left: 24,
    fontSize: 42,
    lineHeight: 46,
    letterSpacing: -1.4,
    color: WHITE,
    fontFamily: fontFamily.displaySemi,
  },
});

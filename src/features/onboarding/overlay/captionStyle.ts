/*
 * Holds the text style of the captions and the height that `CaptionShade` uses to size itself.
 */
import { StyleSheet } from 'react-native';
import { fontFamily } from '@/design';
import { WHITE } from '../stage';

/**
 * Also sets `CAPTION_HEIGHT`: 2 * 46 = 92.
 */
const LINE = 46;
/** Every caption has two lines. */
export const CAPTION_HEIGHT = 2 * LINE;

export const { caption: captionStyle } = StyleSheet.create({
  caption: {
    position: 'absolute',
    left: 24,
    fontSize: 42,
    lineHeight: LINE,
    letterSpacing: -1.4,
    color: WHITE,
    fontFamily: fontFamily.displaySemi,
  },
});

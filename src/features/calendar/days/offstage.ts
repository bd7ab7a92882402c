import type { ViewProps, ViewStyle } from 'react-native';

/**
 * For a page next to the screen: it is hidden from screen readers and ignores touches. If a day
 * were picked while the page slides in, the swipe's own step would lead one page too far.
 */
export const OFFSTAGE: ViewProps = { 'aria-hidden': true, pointerEvents: 'none' };

/** For the frame that clips the pages. */
export const CURTAIN: ViewStyle = { overflow: 'hidden' };

/** For a page that slides. On a phone, moving a rendered view needs no hint. */
export const SLIDING: ViewStyle = {};

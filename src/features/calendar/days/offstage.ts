import type { ViewProps, ViewStyle } from 'react-native';

/**
 * For a page that waits beside the screen: no screen reader walks into it. Nor is a day picked
 * while it slides in, for the swipe's own step would then lead one page further.
 */
export const OFFSTAGE: ViewProps = { 'aria-hidden': true, pointerEvents: 'none' };

/** For the frame that hides it. */
export const CURTAIN: ViewStyle = { overflow: 'hidden' };

/** For a page that slides: a phone moves what it has drawn without being told. */
export const SLIDING: ViewStyle = {};

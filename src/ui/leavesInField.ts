import type { ViewProps } from 'react-native';

/** Props of the view around a button. On a phone, pressing a button doesn't blur the text field. */
export const leavesInField: ViewProps = {};

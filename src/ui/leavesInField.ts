import type { ViewProps } from 'react-native';

/** For what stands around a button: a phone leaves people in the field when they press one. */
export const leavesInField: ViewProps = {};

import Constants from 'expo-constants';

/** Builds with the same runtime version can run each other's code. */
export const runtimeVersion = (): string | null => textOf(Constants.expoConfig?.runtimeVersion);

/** The version number that people see: «1.4.2». */
export const appVersion = (): string | null => textOf(Constants.expoConfig?.version);

const textOf = (value: unknown) => (typeof value === 'string' ? value : null);

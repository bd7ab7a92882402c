import Constants from 'expo-constants';

/** Builds with the same runtime version can run each other's code. */
export const runtimeVersion = (): string | null => {
  const version = Constants.expoConfig?.runtimeVersion;
  return typeof version === 'string' ? version : null;
};

import { Linking } from 'react-native';

/** Opens the app's page in the phone's settings, or returns instructions for getting there. */
export async function openAppSettings(): Promise<string | null> {
  await Linking.openSettings();
  return null;
}

import { Linking } from 'react-native';

/** Leads to the app's page in the phone's settings, or tells in words how to get there. */
export async function openAppSettings(): Promise<string | null> {
  await Linking.openSettings();
  return null;
}

import * as Sharing from 'expo-sharing';

/** Hands a file to the system's share sheet and waits until it closes. */
export const shareFile = (uri: string, type: { mimeType: string; UTI: string }): Promise<void> =>
  Sharing.shareAsync(uri, type);

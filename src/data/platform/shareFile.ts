import * as Sharing from 'expo-sharing';

/** Opens the system's share sheet for a file. Resolves when it closes. */
export const shareFile = (uri: string, type: { mimeType: string; UTI: string }): Promise<void> =>
  Sharing.shareAsync(uri, type);

import { getStringAsync, setStringAsync } from 'expo-clipboard';

/** True everywhere: if a browser denies access, `readClipboard` returns null. */
export const canPaste = () => true;

/** Null if the system doesn't allow reading it. */
export const readClipboard = (): Promise<string | null> => getStringAsync().catch(() => null);

export const writeClipboard = (text: string) => setStringAsync(text);

import { getStringAsync, setStringAsync } from 'expo-clipboard';

/** A browser may have no clipboard to read; every phone has one. */
export const canPaste = () => true;

/** Null when the system keeps it to itself. */
export const readClipboard = (): Promise<string | null> => getStringAsync().catch(() => null);

export const writeClipboard = (text: string) => setStringAsync(text);

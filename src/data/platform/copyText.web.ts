import type { copyText as phone } from './copyText';

// Not through expo-clipboard: it reports success even when the browser has refused.
export const copyText: typeof phone = async (text) => {
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return false;
  }
};

import { Share } from 'react-native';
import { copyText } from '@/data/platform/copyText';

export type ShareResult = 'shared' | 'dismissed' | 'copied' | 'failed';

/** Hands the text to whichever messenger the family uses; a desktop browser copies it instead. */
export async function shareText(message: string): Promise<ShareResult> {
  try {
    // Browsers return nothing on success.
    const answer: { action: string } | undefined = await Share.share({ message });
    return answer?.action === Share.dismissedAction ? 'dismissed' : 'shared';
  } catch (error) {
    // Browsers throw this when the share sheet is dismissed.
    if (error instanceof Error && error.name === 'AbortError') return 'dismissed';
    return (await copyText(message)) ? 'copied' : 'failed';
  }
}

const PERSONAL_NOTES: Record<ShareResult, string | null> = {
  shared: null,
  dismissed: null,
  copied: 'Приглашение скопировано — вставь его в личный чат',
  failed: 'Не получилось поделиться — продиктуй код или скопируй его',
};

/** What a screen says after a personal invite, or null. */
export const personalShareNote = (result: ShareResult) => PERSONAL_NOTES[result];

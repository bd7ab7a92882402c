import { Share } from 'react-native';

export type ShareResult = 'shared' | 'dismissed' | 'copied' | 'failed';

/** Phones give us no way to write to the clipboard, so no screen offers to copy. */
export const canCopy = false;

export const copyText = async (_text: string): Promise<boolean> => false;

/** Hands the text to whichever messenger the family uses. */
export async function shareText(message: string): Promise<ShareResult> {
  try {
    // Browsers say nothing when it worked.
    const answer: { action: string } | undefined = await Share.share({ message });
    return answer?.action === Share.dismissedAction ? 'dismissed' : 'shared';
  } catch (error) {
    // How a browser says that somebody has closed its share sheet.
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

/** What a screen says after a personal invite; null leaves nothing to say. */
export const personalShareNote = (result: ShareResult) => PERSONAL_NOTES[result];

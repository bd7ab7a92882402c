import { writeClipboard } from '@/data/platform/clipboard';
import { showActionToast } from '@/data/stores/actionToast';
import { readerActions } from '@/ui/spoken/readerActions';
import { spelled } from '@/ui/spoken/spelled';

/** For a text that shows a code: screen readers spell it out, and copy it without selecting it. */
export const heardCode = (name: string, code: string, whole = code) => ({
  accessibilityLabel: `${name}${code}`,
  accessibilityHint: spelled(code),
  ...readerActions({
    Скопировать: async () => {
      await writeClipboard(whole);
      showActionToast({ text: 'Скопировано' });
    },
  }),
});

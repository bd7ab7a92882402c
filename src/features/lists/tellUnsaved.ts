import { apiErrorMessage } from '@/data/api/errors';
import { showActionToast } from '@/data/stores/actionToast';

/** It comes when the person has already turned to something else. */
const SHOWN_MS = 6000;

/** «Заметка не сохранилась. Проверь интернет и попробуй снова» */
export const tellUnsaved = (what: string, error: unknown) =>
  showActionToast({ text: `${what}. ${apiErrorMessage(error)}`, shownMs: SHOWN_MS });

import { truncateCodepoints } from '@/contracts/chat/truncate';
import { apiErrorMessage } from '../api/errors';
import { showActionToast } from './actionToast';

/** It comes when the person has already turned to something else. */
const SHOWN_MS = 6000;
const NAME_LENGTH = 24;

/** «Заметка не сохранилась. Проверь интернет и попробуй снова» */
export const tellUnsaved = (what: string, error: unknown) =>
  showActionToast({ text: `${what}. ${apiErrorMessage(error)}`, shownMs: SHOWN_MS });

/** «Отметка «Молоко» не сохранилась» */
export function tickUnsaved(title: string) {
  const start = truncateCodepoints(title, NAME_LENGTH);
  return `Отметка «${start === title ? title : `${start.trimEnd()}…`}» не сохранилась`;
}

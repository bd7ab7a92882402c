import { apiErrorMessage, isUnauthorizedError } from '../api/errors';
import { showActionToast } from '../stores/actionToast';

/** For a message that failed when its input had gone already. */
export function reportNotSent(error: unknown) {
  if (isUnauthorizedError(error)) return;
  showActionToast({ text: `Не отправлено · ${apiErrorMessage(error)}` });
}

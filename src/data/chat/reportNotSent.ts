import { apiErrorMessage, isUnauthorizedError } from '../api/errors';
import { showActionToast } from '../stores/actionToast';

/** For a message that fails after its input has unmounted. */
export function reportNotSent(error: unknown) {
  if (isUnauthorizedError(error)) return;
  showActionToast({ text: `Не отправлено · ${apiErrorMessage(error)}` });
}

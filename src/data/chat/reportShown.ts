import { apiErrorMessage, isUnauthorizedError } from '../api/errors';
import { noteRefusal } from '../session/refusal';
import { sessionStore } from '../session/tokenStore';

const MAX_IDS = 50;

/**
 * Tells the service what the member has seen. Nobody waits for it and nothing depends on it, so
 * a failure is only noted: the answer says whether everything arrived.
 */
export async function reportShown(
  ids: readonly string[],
  send: (token: string, body: { ids: string[] }) => Promise<unknown>,
  warning: string,
): Promise<boolean> {
  try {
    for (let start = 0; start < ids.length; start += MAX_IDS) {
      const token = (await sessionStore.loadToken()) ?? '';
      await send(token, { ids: ids.slice(start, start + MAX_IDS) });
    }
    return true;
  } catch (error) {
    noteRefusal(error);
    if (!isUnauthorizedError(error)) console.warn(warning, apiErrorMessage(error));
    return false;
  }
}

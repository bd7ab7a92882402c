import { apiErrorMessage, isUnauthorizedError } from '../api/errors';
import { sessionStore } from '../api/tokenStore';
import { noteUnauthorized } from '../session/unauthorized';

const MAX_IDS = 50;

/** Reports each thing once, however often it is shown. A failed report is retried next time. */
export function reportOnce<Thing extends { id: string }>(
  report: (news: readonly Thing[]) => Promise<boolean>,
) {
  const reported = new Set<string>();
  return async (shown: readonly Thing[]) => {
    const news = shown.filter(({ id }) => !reported.has(id));
    if (news.length === 0) return;
    // Before the request: the same thing may be shown again while it is pending.
    for (const { id } of news) reported.add(id);
    const hasArrived = await report(news);
    if (!hasArrived) for (const { id } of news) reported.delete(id);
  };
}

/**
 * Tells the service what the member has seen. Nothing depends on it, so errors are only logged.
 * Resolves to whether everything was sent.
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
    noteUnauthorized(error);
    if (!isUnauthorizedError(error)) console.warn(warning, apiErrorMessage(error));
    return false;
  }
}

import { prepareStart } from '@/shell/prepareStart';

/** Content shared from another app opens ours with a path that contains this. */
const SHARE_MARK = 'dataUrl=';

/** The path if the app was opened by its icon: no screen. */
const NOWHERE = /^(\w+:)?\/+$/;

/** Called by the router at the start, where the first render waits for it, and for deep links. */
export async function redirectSystemPath({ path, initial }: { path: string; initial: boolean }) {
  const opening = initial ? await prepareStart().catch(() => null) : null;
  if (path.includes(SHARE_MARK)) return '/chat';
  return opening && NOWHERE.test(path) ? opening : path;
}

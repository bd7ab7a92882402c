import { prepareStart } from '@/shell/prepareStart';

/** A share from another app opens ours on a path of its own, which holds this mark. */
const SHARE_MARK = 'dataUrl=';

/** A press on the app's icon names no screen. */
const NOWHERE = /^(\w+:)?\/+$/;

/** The screen that a phone asks the app for. A start waits for it with its first drawing. */
export async function redirectSystemPath({ path, initial }: { path: string; initial: boolean }) {
  const opening = initial ? await prepareStart().catch(() => null) : null;
  if (path.includes(SHARE_MARK)) return '/chat';
  return opening && NOWHERE.test(path) ? opening : path;
}

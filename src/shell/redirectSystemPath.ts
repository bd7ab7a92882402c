/** A share from another app opens ours on a path of its own, which holds this mark. */
const SHARE_MARK = 'dataUrl=';

export const redirectSystemPath = ({ path }: { path: string }) =>
  path.includes(SHARE_MARK) ? '/chat' : path;

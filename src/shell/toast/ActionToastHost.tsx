/*
 * Passes the session on as one flag: a status other than 'signedIn', including 'loading', counts
 * as not signed in.
 */
import { useSession } from '@/data/session/SessionProvider';
import { ActionToasts } from './ActionToasts';

/** Mounted once, above all screens. */
export function ActionToastHost() {
  const { status } = useSession();
  return <ActionToasts isSignedIn={status === 'signedIn'} />;
}

import type { QueryClient } from '@tanstack/react-query';
import { SignedOutError } from '../api/errors';
import { requireToken } from '../api/tokenStore';
import { isSignedIn } from './me';

/**
 * The token for what this member has asked for some time ago. A request may wait for an earlier one,
 * and by then somebody else may be signed in, in whose name it must not go out.
 */
export async function tokenOf(client: QueryClient, memberId: string): Promise<string> {
  if (!isSignedIn(client, memberId)) throw new SignedOutError();
  const token = await requireToken();
  if (!isSignedIn(client, memberId)) throw new SignedOutError();
  return token;
}

import type { QueryClient } from '@tanstack/react-query';
import { SignedOutError } from '../api/errors';
import { requireToken } from '../api/tokenStore';
import { isSignedIn } from './me';

/**
 * The token for a request that this member made some time ago. It may have waited for an earlier
 * one, and must not be sent in the name of somebody who has signed in since.
 */
export async function tokenOf(client: QueryClient, memberId: string): Promise<string> {
  if (!isSignedIn(client, memberId)) throw new SignedOutError();
  const token = await requireToken();
  if (!isSignedIn(client, memberId)) throw new SignedOutError();
  return token;
}

/*
 * Replaces the session with one fixed object that needs no provider; whatever a test changes in it
 * stays changed for later calls of `useSession`.
 */
import type { AuthSession } from '@/contracts/auth';
import { api } from '../../api';

/** For tests: the signed-in member and the session's functions. */
export const session = {
  status: 'signedIn',
  member: { id: 'anna', role: 'ADULT' } as AuthSession['member'],
  family: { id: 'home', members: [{ id: 'anna' }] } as AuthSession['family'],
  refresh: vi.fn(async () => {}),
  agreeToLeave: (requestId: string) => api.decideMemberRequest('', requestId, { accept: true }),
};

export const useSession = () => session;

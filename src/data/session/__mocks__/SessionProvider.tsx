import type { AuthSession } from '@/contracts/auth';

/** For tests: who is signed in, and what becomes of it. */
export const session = {
  status: 'signedIn',
  member: { id: 'anna', role: 'ADULT' } as AuthSession['member'],
  family: { id: 'home', members: [{ id: 'anna' }] } as AuthSession['family'],
  signOut: vi.fn(async () => {}),
  refresh: vi.fn(async () => {}),
};

export const useSession = () => session;

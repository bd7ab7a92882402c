import type { AuthSession } from '@/contracts/auth';
import { sessionEpoch } from '../epoch';

/** For tests: who is signed in, and what becomes of it. */
export const session = {
  status: 'signedIn',
  member: { id: 'anna', role: 'ADULT' } as AuthSession['member'],
  family: { id: 'home', members: [{ id: 'anna' }] } as AuthSession['family'],
  signOut: vi.fn(async () => {}),
  refresh: vi.fn(async () => {}),
  sessionEpoch,
  sessionExpired: vi.fn(() => true),
};

export const useSession = () => session;

import type { SessionState } from '@/data/session/useSessionState';

export type EnterState = 'deciding' | 'confirm' | 'entering' | 'done' | 'error';

/** Nobody is signed out of their account by a mere tap on a link. */
export function nextEnterState(state: EnterState, status: SessionState['status']): EnterState {
  if (state !== 'deciding' || status === 'loading') return state;
  return status === 'signedIn' ? 'confirm' : 'entering';
}

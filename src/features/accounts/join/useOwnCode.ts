/*
 * Looks up what a code is for. A child's code replaces the screen with the invite route, and a
 * family's code is handed back to the caller.
 */
import { router } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { INVITE_CODE_LENGTH } from '@/contracts/accountConstants';
import { normalizeInviteCode } from '@/ui/fields/code/inviteCode';
import { useInviteKind } from '../invite/useInviteKind';

const PAUSE_MS = 4000;

/** Handles a link opened while a child waits for approval: a personal code doesn't need one. */
export function useOwnCode(link: string) {
  const code = normalizeInviteCode(link);
  const { kind, rejected, failed, limited, retry } = useInviteKind(
    code,
    code.length === INVITE_CODE_LENGTH,
  );
  const isOwn = kind?.kind === 'child';
  const isUnclear = failed || limited;
  const askAgain = useEffectEvent(retry);

  useEffect(() => {
    if (isOwn) router.replace({ pathname: '/invite', params: { code } });
  }, [isOwn, code]);

  // Depends on `isUnclear` alone: another try is timed only after it has turned false and then
  // true again.
  useEffect(() => {
    if (!isUnclear) return;
    const timer = setTimeout(() => askAgain(), PAUSE_MS);
    return () => clearTimeout(timer);
  }, [isUnclear]);

  // A limited lookup is tried again, so it doesn't make the link dead.
  return { invite: kind?.kind === 'family' ? code : null, isDead: rejected !== null && !limited };
}

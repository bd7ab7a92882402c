/*
 * Issues an invite code and exposes it as a code, an error or neither. The effect makes the first
 * request when `mayInvite` turns true, and `issue` lets the screen ask again.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSession } from '@/data/session/SessionProvider';
import { mutationError } from '@/ui/useAttempt';

export type FirstInvite = ReturnType<typeof useFirstInvite>;
type Invite = { code: string } | { error: string };

/** The family's first invite code. Requested automatically once possible, then only on a tap. */
export function useFirstInvite(mayInvite: boolean) {
  const { issueInvite } = useSession();
  // A ref, so that `mayInvite` going false and true again doesn't issue a second code.
  const hasAsked = useRef(false);
  const [invite, setInvite] = useState<Invite | null>(null);

  // Clears the last result first, so while a request runs both `code` and `error` are null.
  const issue = async () => {
    setInvite(null);
    try {
      const { code } = await issueInvite('family_ready');
      setInvite({ code });
    } catch (error) {
      const fallback = 'Не получилось выпустить код — попробуй ещё раз';
      setInvite({ error: mutationError(error, fallback) });
    }
  };

  // Keeps `issue` out of the effect's dependencies, although it is a new function on each render.
  const issueFirst = useEffectEvent(issue);
  useEffect(() => {
    if (!mayInvite || hasAsked.current) return;
    hasAsked.current = true;
    issueFirst();
  }, [mayInvite]);

  return {
    code: invite && 'code' in invite ? invite.code : null,
    error: invite && 'error' in invite ? invite.error : null,
    issue,
  };
}

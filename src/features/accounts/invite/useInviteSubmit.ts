import { useEffect, useState } from 'react';
import { INVITE_CODE_LENGTH } from '@/contracts/accountConstants';
import type { InviteRole } from '@/contracts/inviteRoles';
import { isMissingError } from '@/data/api/errors';
import { useSession } from '@/data/session/SessionProvider';
import { joinNavBypass } from '@/shell/joinNavBypass';
import { leaveFor } from '@/shell/leaveFor';
import { cleanAliases, parseAliases } from '@/ui/members/aliases/aliases';
import { useAttempt } from '@/ui/useAttempt';
import { isKind, useInviteKind } from './useInviteKind';

type Answers = {
  code: string;
  name: string;
  /** «мама, бабушка Оля» */
  aliases: string;
  /** One more alias that is still being typed. */
  typedAlias: string;
  consented: boolean;
  linkRole: InviteRole | null;
  minor: boolean;
};

export type InviteSubmit = ReturnType<typeof useInviteSubmit>;

/** Accepts an invite: an adult joins, a known child signs in, a newcomer under 18 asks to join. */
export function useInviteSubmit(answers: Answers) {
  const { code, name, aliases, typedAlias, consented, linkRole, minor } = answers;
  const { joinByCode, enterAsChild, askToJoin } = useSession();
  const [shake, setShake] = useState(0);

  const full = code.length === INVITE_CODE_LENGTH;
  const { kind, rejected, checking, failed, limited, retry, resolve } = useInviteKind(code, full);
  const child = kind?.kind === 'child' ? kind : null;
  const isAsking = minor && !child;
  const { busy, error, run, clearError } = useAttempt(
    isAsking ? 'Не получилось, попробуй ещё раз' : 'Не удалось присоединиться, попробуй ещё раз',
    {
      haptic: true,
      leaves: true,
      onFailure: (failure) => {
        joinNavBypass.armed = false;
        if (!isAsking) setShake((count) => count + 1);
        // The family is full or the code was revoked. A new check lets the code's step show why.
        if (isMissingError(failure)) retry();
      },
    },
  );
  const ready = submitReady({ full, name, consented, busy, child, rejected, checking });

  useEffect(
    () => () => {
      joinNavBypass.armed = false;
    },
    [],
  );

  const join = async () => {
    const words = cleanAliases([...parseAliases(aliases), typedAlias]);
    joinNavBypass.armed = true;
    await joinByCode(code, name.trim(), linkRole, words);
  };

  /** Accepts the invite and returns the next route. An unchecked code may prove to be a child's. */
  const follow = async () => {
    const found = await resolve();
    if (isKind(found) && found.kind === 'child') {
      joinNavBypass.armed = true;
      await enterAsChild(code);
    } else if (isAsking) {
      await askToJoin(code, name.trim());
      return '/child-wait';
    } else {
      await join();
    }
    return '/joined';
  };

  const submit = () => {
    if (!(isAsking ? name.trim() : ready)) return;
    let next: Awaited<ReturnType<typeof follow>>;
    run(
      async () => {
        next = await follow();
      },
      () => leaveFor(next),
    );
  };

  return {
    full,
    kind,
    child,
    rejected,
    checking,
    checkFailed: failed,
    checkLimited: limited,
    retryCheck: retry,
    ready,
    submit,
    busy,
    error,
    shake,
    clearError,
  };
}

type Progress = Pick<Answers, 'name' | 'consented'> & {
  full: boolean;
  busy: boolean;
  child: object | null;
  rejected: string | null;
  checking: boolean;
};

/** A child's personal code is enough: the family knows the child, and a parent has consented. */
export function submitReady({ full, name, consented, busy, child, rejected, checking }: Progress) {
  if (rejected !== null || checking || !full || busy) return false;
  return child !== null || (name.trim() !== '' && consented);
}

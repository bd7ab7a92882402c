/*
 * Shows the invitation card twice: once with a working revoke button's state, once with neither
 * `busy` nor `onRevoke`. Revoking is only imitated by a timer.
 */
import { useState } from 'react';
import { InviteCard } from '@/ui/members/invite/InviteCard';
import { Sample } from '../Sample';

export const title = 'Приглашение';

const HINT = 'По этому коду в семью могут войти пятеро. Дети спросят разрешения у взрослых.';

export default function Invite() {
  // The code and the flag share one state, so the new code and the end of waiting arrive in the
  // same render.
  const [{ code, busy }, setInvite] = useState({ code: 'WMWMWM', busy: false });

  // Keeps the old code on the card while busy, then puts the new one in its place after a second.
  const revoke = () => {
    setInvite({ code, busy: true });
    setTimeout(() => setInvite({ code: 'NEW234', busy: false }), 1000);
  };

  return (
    <>
      <Sample name="InviteCard">
        <InviteCard
          code={code}
          expiresAt="2026-09-12T06:05:00.000Z"
          hint={HINT}
          inviterName="Анна"
          busy={busy}
          onRevoke={revoke}
        />
      </Sample>
      <Sample name="InviteCard, for good">
        <InviteCard
          code="SEMYA2"
          expiresAt="2026-09-12T06:05:00.000Z"
          hint={HINT}
          inviterName="Анна"
        />
      </Sample>
    </>
  );
}

import { useState } from 'react';
import { useSession } from '@/data/session/SessionProvider';
import { retryAfterFrom, useResendCooldown } from '@/ui/members/email/resendCooldown';
import { useAttempt } from '@/ui/useAttempt';

export type Letter = ReturnType<typeof useLetter>;

/** The email that confirms the member's address, and how soon it can be sent again. */
export function useLetter() {
  const { member, resendVerification } = useSession();
  const { wait, arm } = useResendCooldown(member?.id);
  const [note, setNote] = useState<string | null>(null);
  /** If the service's rate limit is reached, its answer says how long to wait. */
  const heedPause = (failure: unknown) => {
    const pause = retryAfterFrom(failure);
    if (pause !== null) arm(pause);
  };
  const { error, run } = useAttempt('Не удалось отправить, попробуй позже', {
    onFailure: heedPause,
  });

  const noteSent = (text: string) => {
    setNote(text);
    arm();
  };
  const send = () => {
    setNote(null);
    return resendVerification();
  };

  return {
    wait,
    note,
    error,
    heedPause,
    noteFirst: (email: string) => noteSent(`Отправили письмо на ${email}`),
    sendAgain: () => run(send, () => noteSent('Письмо отправлено ещё раз')),
  };
}

import { useState } from 'react';
import type { IssuedCode } from '@/contracts/auth';
import type { FamilyMember } from '@/contracts/members';
import { useAddChild } from '@/data/family/memberChanges';
import { useSession } from '@/data/session/SessionProvider';
import { useAttempt } from '@/ui/useAttempt';
import { useOnChange } from '@/ui/useOnChange';

const FAMILY_HINT =
  'Отправь ссылку близким или в семейный чат. Взрослые входят сразу; ребёнок нажмёт «Мне ещё нет 18», и ты подтвердишь вход. Без ссылки — код на входе в приложении («У меня есть код») или боту: /join.';
const CHILD_HINT =
  'Ребёнок в семье. Со своего телефона он войдёт по этой ссылке: нажмёт «Мне ещё нет 18», а ты подтвердишь.';

const NO_CODE = 'Не удалось выпустить код, попробуй ещё раз';
const NOT_REVOKED = 'Не удалось отозвать код, попробуй ещё раз';
const NO_CHILD = 'Не удалось добавить ребёнка, попробуй ещё раз';
const CHILD_WITHOUT_LINK =
  'Ребёнок в семье, а ссылку выдать не вышло. Попробуй позвать его ещё раз.';
const NO_CONSENT = 'Не удалось выдать согласие, попробуй ещё раз';

const RETURN_HINT =
  'Подойдёт один раз и только для этого профиля. Без ссылки — код на входе в приложении («У меня есть код»).';

/** `returning`: the name of somebody who comes back to their own place with it. */
export type HeldInvite = IssuedCode & { hint: string; returning?: string };

/** How an adult lets people in: one action at a time, and one line for what went wrong. */
export function useAdmission() {
  const { family, issueInvite, issueMemberCode, revokeInvites, grantGuardianConsent } =
    useSession();
  const { mutateAsync: addChild } = useAddChild();
  const { busy, error, run, runOr, setError } = useAttempt(NO_CODE);
  const [invite, setInvite] = useState<HeldInvite | null>(null);

  // A removal ends the code that brought the member, and that may be the one on the screen.
  useOnChange(family?.members.length ?? 0, (size, before) => {
    if (size < before) setInvite(null);
  });

  const issue = async (hint: string) =>
    setInvite({ ...(await issueInvite('family_screen')), hint });

  return {
    busy,
    error,
    invite,

    inviteFamily: () => run(() => issue(FAMILY_HINT)),

    bringBack: ({ id, displayName }: FamilyMember) =>
      run(async () =>
        setInvite({
          ...(await issueMemberCode(id)),
          hint: RETURN_HINT,
          returning: displayName,
        }),
      ),

    replaceCode: () =>
      runOr(NOT_REVOKED, async () => {
        await revokeInvites();
        // It lets nobody in any more, whether or not a new one comes.
        setInvite(null);
        await issue(FAMILY_HINT);
      }),

    addChild: (name: string, onAdded: () => void) =>
      runOr(NO_CHILD, async () => {
        await addChild({ name });
        onAdded();
        await issue(CHILD_HINT).catch(() => setError(CHILD_WITHOUT_LINK));
      }),

    grantConsent: (memberId: string) => runOr(NO_CONSENT, () => grantGuardianConsent(memberId)),
  };
}

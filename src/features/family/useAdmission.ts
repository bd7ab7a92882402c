import { useState } from 'react';
import type { IssuedCode } from '@/contracts/auth';
import type { FamilyMember } from '@/contracts/members';
import { useAddChild } from '@/data/family/memberChanges';
import { useSession } from '@/data/session/SessionProvider';
import { childEntryMessage, returnMessage } from '@/ui/members/invite/inviteMessages';
import { useAttempt } from '@/ui/useAttempt';
import { useOnChange } from '@/ui/useOnChange';

const FAMILY_HINT =
  'Отправь ссылку близким или в семейный чат. Взрослые входят сразу; ребёнок нажмёт «Мне ещё нет 18», и ты подтвердишь вход. Без ссылки — код на входе в приложении («У меня есть код») или боту: /join.';
const CHILD_ENTRY_HINT =
  'Ребёнок в семье. Отправь ссылку ему одному: она сразу откроет его профиль, а новая отменит эту. Без ссылки — код на входе в приложении («У меня есть код»).';
const CHILD_HINT =
  'Ребёнок в семье. Со своего телефона он войдёт по этой ссылке: нажмёт «Мне ещё нет 18», а ты подтвердишь.';

const NO_CODE = 'Не удалось выпустить код, попробуй ещё раз';
const NOT_REVOKED = 'Не удалось отозвать код, попробуй ещё раз';
const NO_CHILD = 'Не удалось добавить ребёнка, попробуй ещё раз';
const CHILD_WITHOUT_LINK =
  'Ребёнок в семье, а ссылку выдать не вышло. Попробуй позвать его ещё раз.';
const NO_CONSENT = 'Не удалось выдать согласие, попробуй ещё раз';

const RETURN_HINT =
  'Подойдёт один раз и только для этого профиля, а новый код отменит этот. Без ссылки — код на входе в приложении («У меня есть код»).';

/** `returning`: the code signs this member in again. Without it, the code is the family's. */
export type HeldInvite = IssuedCode & { hint: string; returning?: Returning };
type Returning = FamilyMember & { messageOf: typeof returnMessage };

/** Lets an adult invite and add people: one request at a time, with one error. */
export function useAdmission() {
  const { family, issueInvite, issueMemberCode, revokeInvites, grantGuardianConsent } =
    useSession();
  const { mutateAsync: addChild } = useAddChild();
  const { busy, error, run, runOr, setError } = useAttempt(NO_CODE);
  const [invite, setInvite] = useState<HeldInvite | null>(null);

  // Removing a member revokes the code that brought them, which may be the one on the screen.
  useOnChange(family?.members.length ?? 0, (size, before) => {
    if (size < before) setInvite(null);
  });

  const issue = async (hint: string) =>
    setInvite({ ...(await issueInvite('family_screen')), hint });

  const issueReturn = async (returning: Returning, hint: string) => {
    const issued = await issueMemberCode(returning.id);
    setInvite({ ...issued, hint, returning });
    return issued.code;
  };

  return {
    busy,
    error,
    invite,

    inviteFamily: () => run(() => issue(FAMILY_HINT)),

    bringBack: (member: FamilyMember) =>
      run(() => issueReturn({ ...member, messageOf: returnMessage }, RETURN_HINT)),

    /** A member's code signs in one phone only, so the next recipient needs another code. */
    renewReturn: async ({ hint, returning }: HeldInvite) => {
      let code: string | null = null;
      await run(async () => {
        if (returning) code = await issueReturn(returning, hint);
      });
      return code;
    },

    replaceCode: () =>
      runOr(NOT_REVOKED, async () => {
        await revokeInvites();
        // The old code is revoked, whether or not a new one follows.
        setInvite(null);
        await issue(FAMILY_HINT);
      }),

    addChild: (name: string, onAdded: () => void) =>
      runOr(NO_CHILD, async () => {
        const { invite: own, ...child } = await addChild({ name });
        onAdded();
        const returning = { ...child, messageOf: childEntryMessage };
        if (own) return setInvite({ ...own, hint: CHILD_ENTRY_HINT, returning });
        const issued = own === null ? issue(CHILD_HINT) : issueReturn(returning, CHILD_ENTRY_HINT);
        await issued.catch(() => setError(CHILD_WITHOUT_LINK));
      }),

    grantConsent: (memberId: string) => runOr(NO_CONSENT, () => grantGuardianConsent(memberId)),
  };
}

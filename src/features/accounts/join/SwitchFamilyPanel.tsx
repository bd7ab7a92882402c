import { useState } from 'react';
import { INVITE_CODE_LENGTH } from '@/contracts/accountConstants';
import type { InviteCheckResult } from '@/contracts/auth';
import { useSession } from '@/data/session/SessionProvider';
import { leaveFor } from '@/shell/leaveFor';
import { normalizeInviteCode } from '@/ui/fields/code/inviteCode';
import { ErrorNote } from '@/ui/fields/ErrorNote';
import { QuietAction } from '@/ui/primitives/QuietAction';
import { CtaButton } from '@/ui/stage/CtaButton';
import { useInviteKind } from '../invite/useInviteKind';
import { EntryScreen, EntryTitle } from '../kit';

type Props = { familyName?: string; code: string };

/** One person, one family: to answer this invite, a member has to leave their phone's session. */
export function SwitchFamilyPanel({ familyName, code }: Props) {
  const { signOut } = useSession();
  const [isLeaving, setLeaving] = useState(false);
  const [hasFailed, setFailed] = useState(false);

  const invite = normalizeInviteCode(code);
  const { kind, checking } = useInviteKind(invite, invite.length === INVITE_CODE_LENGTH);
  // The service tells no more of a code's family than its name.
  const ownInvite = kind?.familyName === familyName ? kind : null;

  const stay = () => leaveFor('/today');
  const switchFamily = async () => {
    if (isLeaving) return;
    setLeaving(true);
    setFailed(false);
    try {
      // The screen around still holds the link, and goes on to the invite by itself.
      await signOut();
    } catch {
      setFailed(true);
      setLeaving(false);
    }
  };

  // Staying is the lowest button whatever the check says: its answer moves no other under the finger.
  const footer = ownInvite ? (
    <>
      <QuietAction
        title="Всё равно выйти и присоединиться"
        onPress={switchFamily}
        disabled={isLeaving}
      />
      <CtaButton title={STAY} onPress={stay} loading={isLeaving} />
    </>
  ) : (
    <>
      {!checking && (
        <CtaButton title="Выйти и присоединиться" onPress={switchFamily} loading={isLeaving} />
      )}
      <QuietAction title={STAY} onPress={stay} disabled={isLeaving} />
    </>
  );

  return (
    <EntryScreen footer={footer}>
      <EntryTitle
        title={familyName ? `Ты уже в семье «${familyName}»` : 'Ты уже в семье'}
        subtitle={checking ? 'Проверяю, куда зовёт ссылка…' : whereItLeads(ownInvite)}
        step={1}
      />
      {hasFailed && <ErrorNote>Не получилось выйти — проверь сеть и попробуй ещё раз</ErrorNote>}
    </EntryScreen>
  );
}

const STAY = 'Остаться в своей семье';

function whereItLeads(ownInvite: InviteCheckResult | null) {
  switch (ownInvite?.kind) {
    case 'family':
      return 'Похоже, это ссылка твоей же семьи — входить по ней не нужно. Если выйти и присоединиться, у тебя появится второй профиль, а твои записи останутся в первом.';
    case 'child':
      return `Похоже, это ссылка твоей же семьи: по ней входит ${ownInvite.memberName}. Выходить стоит, только если это телефон ребёнка.`;
    default:
      return 'По этой ссылке тебя зовут в другую семью. Чтобы присоединиться, выйди из текущей — код подставится сам, ссылку открывать снова не нужно.';
  }
}

/*
 * Tells a signed-in member where an invite link leads and lets them stay or sign out to accept it.
 * The code is normalized and checked first, and the result decides both the subtitle and which of
 * the two choices is the prominent button. Leaving goes through a confirmation sheet if there is a
 * warning to show, and otherwise starts at once. This panel never accepts the invite itself: it
 * only signs out.
 */
import { useState } from 'react';
import { INVITE_CODE_LENGTH } from '@/contracts/accountConstants';
import type { Family, FamilyMember } from '@/contracts/members';
import { useSession } from '@/data/session/SessionProvider';
import { leaveFor } from '@/shell/leaveFor';
import { normalizeInviteCode } from '@/ui/fields/code/inviteCode';
import { ErrorNote } from '@/ui/fields/ErrorNote';
import { useExitWarning } from '@/ui/members/useExitWarning';
import { QuietAction } from '@/ui/primitives/QuietAction';
import { ConfirmSheet } from '@/ui/settings/ConfirmSheet';
import { OnceRead } from '@/ui/sheet/OnceRead';
import { CtaButton } from '@/ui/stage/CtaButton';
import { useInviteKind } from '../invite/useInviteKind';
import { EntryScreen, EntryTitle } from '../kit';
import { OffStage } from '../kit/OffStage';
import { isOwnInvite } from './isOwnInvite';

type Props = { member: FamilyMember; family: Family; code: string };

/** A person is in one family at a time, so a member has to sign out to accept this invite. */
export function SwitchFamilyPanel({ member, family, code }: Props) {
  const { leave, isLeaving, hasFailed } = useLeaving();
  const [isAsking, setAsking] = useState(false);
  const warning = useExitWarning();

  const invite = normalizeInviteCode(code);
  // An incomplete code is passed on with false, which tells the hook that it isn't ready to be
  // checked.
  const isWhole = invite.length === INVITE_CODE_LENGTH;
  const check = useInviteKind(invite, isWhole);
  const { kind, failed, limited, retry } = check;
  // This has three outcomes: true for the member's own family, false for another one, and null
  // when it can't be told or there is no checked invite. The footer treats null with a known
  // invite like false and makes leaving the main button, while the subtitle words it more
  // carefully for a child's link.
  const isOwn = kind && isOwnInvite(kind, family, member.displayName);

  const stay = () => leaveFor('/today');
  // Both buttons that leave go through here. The sheet's confirmation calls leave directly.
  const go = () => (warning ? setAsking(true) : leave());

  // Staying is always the lowest button, so nothing moves under the finger when the check is done.
  const footer =
    kind && !isOwn ? (
      <>
        <OnceRead>
          <CtaButton title={GO} onPress={go} loading={isLeaving} />
        </OnceRead>
        <QuietAction title={STAY} onPress={stay} disabled={isLeaving} />
      </>
    ) : (
      <>
        {isOwn && (
          <QuietAction title={`Всё равно ${GO.toLowerCase()}`} onPress={go} disabled={isLeaving} />
        )}
        {(failed || limited) && <QuietAction title="Проверить ещё раз" onPress={retry} />}
        <CtaButton title={STAY} onPress={stay} loading={isLeaving} />
      </>
    );

  return (
    <EntryScreen footer={footer}>
      <EntryTitle
        title={`Ты уже в семье «${family.name}»`}
        subtitle={whereItLeads(check, isOwn, member)}
        step={1}
      />
      {hasFailed && <ErrorNote>Не получилось выйти — проверь сеть и попробуй ещё раз</ErrorNote>}
      <OffStage>
        <ConfirmSheet
          visible={isAsking}
          spec={{
            points: [],
            ...warning,
            title: `Выйти из семьи «${family.name}»?`,
            action: GO,
            keep: 'Остаться',
          }}
          onConfirm={leave}
          onClose={() => setAsking(false)}
        />
      </OffStage>
    </EntryScreen>
  );
}

/**
 * Signs out and tracks the attempt. After a success isLeaving stays true, so the buttons don't
 * come back to life before the parent replaces this panel. Only a failure releases them for
 * another try.
 */
function useLeaving() {
  const { signOut } = useSession();
  const [isLeaving, setLeaving] = useState(false);
  const [hasFailed, setFailed] = useState(false);

  const leave = async () => {
    // A second tap may arrive while the first sign-out is still running.
    if (isLeaving) return;
    setLeaving(true);
    setFailed(false);
    try {
      // The parent screen still has the link. It opens the invite by itself after signing out.
      await signOut();
    } catch {
      setFailed(true);
      setLeaving(false);
    }
  };
  return { leave, isLeaving, hasFailed };
}

/**
 * These two can stand below the component that uses them, because they are read when it renders,
 * after the module has loaded.
 */
const STAY = 'Остаться в своей семье';
const GO = 'Выйти и присоединиться';

type Check = Pick<ReturnType<typeof useInviteKind>, 'kind' | 'checking' | 'failed' | 'limited'>;

/**
 * The order of the checks matters. A check that is still running or has failed may have no kind
 * either, and would otherwise be described as a dead link.
 */
function whereItLeads(
  { kind, checking, failed, limited }: Check,
  isOwn: boolean | null,
  { email }: FamilyMember,
) {
  if (checking) return 'Проверяю, куда зовёт ссылка…';
  if (failed || limited) return 'Не получилось проверить, куда зовёт ссылка. Попробуй чуть позже.';
  if (!kind) {
    return 'Эта ссылка больше не действует, и выходить никуда не нужно: твоя семья на месте. Если тебя зовут в другую семью, попроси свежую ссылку.';
  }
  // An email login belongs to the current profile, so it is mentioned only if there is one:
  // «Записи и вход по почте останутся в этой семье».
  const stays = `Записи${email ? ' и вход по почте' : ''} останутся в этой семье`;
  if (isOwn === null && kind.kind === 'child') {
    // «Этой» must directly follow the current family's name: the other family has the same one.
    return `${stays}, если выйти. По этой ссылке ${kind.memberName} входит в семью «${kind.familyName}».`;
  }
  // A child's link gets here only when the family is known to be another one. An invite of the
  // other kind also gets here with null.
  if (!isOwn) {
    return `По этой ссылке тебя зовут в другую семью. Чтобы присоединиться, выйди из текущей — код подставится сам, ссылку открывать снова не нужно. ${stays}.`;
  }
  // The link leads to the member's own family from here on. Signing in by a child's link makes
  // sense only on that person's phone, and grownUp picks the words for it.
  return kind.kind === 'child'
    ? `Похоже, это ссылка твоей же семьи: по ней входит ${kind.memberName}. Выходить стоит, только если это ${kind.grownUp ? 'не твой телефон' : 'телефон ребёнка'}.`
    : 'Похоже, это ссылка твоей же семьи — входить по ней не нужно. Если выйти и присоединиться, у тебя появится второй профиль, а твои записи останутся в первом.';
}

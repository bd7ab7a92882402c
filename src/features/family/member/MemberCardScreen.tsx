/*
 * Shows one member's card, looked up by id in the session's family. The sections get both the
 * member shown and the viewer, since what they offer depends on who is looking. The lookup runs on
 * every render, so if the member leaves while the card is open, the card gives way to
 * `MemberMissing`.
 */
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSession } from '@/data/session/SessionProvider';
import { spacing } from '@/design';
import { ScreenFrame } from '@/ui/screen/ScreenFrame';
import { ScreenHeader } from '@/ui/screen/ScreenHeader';
import { backToFamily } from '../backToFamily';
import { MEMBER_SECTIONS } from '../sections';
import { MemberActions } from './MemberActions';
import { MemberHero } from './MemberHero';
import { MemberMemory } from './MemberMemory';
import { MemberMissing } from './MemberMissing';

export function MemberCardScreen({ memberId }: { memberId: string }) {
  const { member: viewer, family } = useSession();
  const { bottom } = useSafeAreaInsets();
  // Undefined both before the family is loaded and when nobody has this id; `isKnown` below tells
  // the two apart.
  const row = family?.members.find(({ id }) => id === memberId);

  return (
    <ScreenFrame bottomInset={bottom + spacing.xl}>
      <ScreenHeader title="" onBack={backToFamily} />
      {viewer && row ? (
        <>
          <MemberHero row={row} isOwn={row.id === viewer.id} />
          {MEMBER_SECTIONS.map(({ key, View }) => (
            <View key={key} row={row} viewer={viewer} />
          ))}
          <MemberMemory row={row} viewer={viewer} />
          <MemberActions row={row} viewer={viewer} />
        </>
      ) : (
        <MemberMissing isKnown={Boolean(viewer && family)} />
      )}
    </ScreenFrame>
  );
}

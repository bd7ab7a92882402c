/*
 * Draws the family as a row of circles and runs the panel for adding people. Members come from the
 * session, while sent invites and newly added children are remembered locally. A finished form
 * first records its newcomer and then closes the panel; a dismissed invite only passes its result
 * on, so the form stays open.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Family, FamilyMember } from '@/contracts/members';
import { useAwaiting } from '@/data/cache/awaited';
import { useSession } from '@/data/session/SessionProvider';
import type { ShareResult } from '@/ui/members/invite/share';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { say } from '@/ui/spoken/say';
import { AddedChildLine } from './AddedChildLine';
import { AddPanel, type Panel } from './AddPanel';
import { AddCircle, MemberCircle, WaitingCircle } from './circles';
import { type PendingInvite, stillPending } from './pendingInvites';
import { useAddedChildren } from './useAddedChildren';

type Props = {
  /** The family's invite code. Null while there is none. */
  code: string | null;
  inviterName: string;
  /** Called with the result of each personal invite, sent or not. */
  onShared: (result: ShareResult) => void;
};

/** The members, the people invited so far, and a button to invite or add somebody. */
export function FamilyCircle({ code, inviterName, onShared }: Props) {
  const { family, member } = useSession();
  // Null while the panel is closed.
  const [panel, setPanel] = useState<Panel | null>(null);
  // Only grows; `stillPending` filters it against the current members on each render. It lives as
  // long as this component.
  const [invited, setInvited] = useState<PendingInvite[]>([]);
  const { children, addChild, shareChild } = useAddedChildren(code, onShared);
  const members = family?.members ?? [];
  useAwaiting();
  // Closes from whichever step is open, and opening starts at the choice again. The announcement
  // is made only on closing.
  const toggle = () => {
    if (panel) say('Свёрнуто');
    setPanel(panel ? null : 'choose');
  };

  return (
    <View style={styles.block}>
      <ThemedText variant="eyebrow" accessibilityRole="header">
        ТВОЯ СЕМЬЯ
      </ThemedText>
      <View style={styles.circles}>
        {ownFirst(members, member).map((one) => (
          <MemberCircle key={one.id} member={one} isOwn={one.id === member?.id} />
        ))}
        {stillPending(invited, members).map(({ key, label }) => (
          <WaitingCircle key={key} label={label} />
        ))}
        <AddCircle isOpen={panel !== null} onPress={toggle} />
      </View>
      {children.map((child) => (
        <AddedChildLine
          key={child.id}
          child={child}
          onShare={child.invite === null && code === null ? undefined : () => shareChild(child)}
        />
      ))}
      {panel && (
        <AddPanel
          key={panel}
          panel={panel}
          onPanel={setPanel}
          code={code}
          inviterName={inviterName}
          onInvited={(entry, result) => {
            // A snapshot of the members at the moment of the invite. It is stored with the entry
            // because `members` will have changed by the time somebody joins.
            const knownIds = members.map(({ id }) => id);
            // Builds on the latest list, so two invites in quick succession both stay.
            setInvited((before) => [...before, { ...entry, knownIds }]);
            setPanel(null);
            onShared(result);
          }}
          onDismissed={onShared}
          onChild={(child) => {
            // Recorded here because the form unmounts with the panel, and the child's line below
            // the circles must outlast it.
            addChild(child);
            setPanel(null);
          }}
        />
      )}
    </View>
  );
}

/**
 * Moves the user's own circle to the front and keeps the others in order: with b as own, a, b, c
 * becomes b, a, c. Without an own member the first filter finds nobody and the second keeps
 * everybody, so the list is unchanged.
 */
const ownFirst = (members: Family['members'], own: FamilyMember | null) => [
  ...members.filter(({ id }) => id === own?.id),
  ...members.filter(({ id }) => id !== own?.id),
];

const styles = StyleSheet.create({
  block: { gap: 14 },
  // Aligns the first circle with the heading above.
  circles: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 14, marginHorizontal: -4 },
});

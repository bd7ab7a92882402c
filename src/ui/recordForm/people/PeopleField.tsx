/*
 * Puts the participant picker under a label and decides which members it offers. The choice stays
 * with the parent, which gets each tapped id.
 */
import { useSession } from '@/data/session/SessionProvider';
import type { FormMembers } from '../members';
import { FieldSection } from '../pieces/FieldSection';
import { ParticipantPicker } from './ParticipantPicker';

type Props = {
  label: string;
  members: FormMembers;
  selected: readonly string[];
  onlyMine: boolean;
  /** The member who isn't dimmed on a private record. */
  selfId?: string | null;
  isTask?: boolean;
  onToggle: (memberId: string) => void;
};

export function PeopleField({
  label,
  members,
  selected,
  onlyMine,
  selfId,
  isTask = false,
  onToggle,
}: Props) {
  // This is the signed-in member, not `selfId`. Without one, everybody is offered. Filtering the
  // map's entries keeps the family's order.
  const { member } = useSession();
  // A child gives tasks to children only.
  const offered =
    isTask && member?.role === 'CHILD'
      ? new Map([...members].filter(([, { role }]) => role === 'CHILD'))
      : members;

  return (
    <FieldSection label={label}>
      <ParticipantPicker
        members={offered}
        selected={new Set(selected)}
        onlyMine={onlyMine}
        keepId={selfId}
        onToggle={onToggle}
      />
    </FieldSection>
  );
}

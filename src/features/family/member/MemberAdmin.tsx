/*
 * Lets an adult switch a member between the two roles or remove them from the family. Either
 * change can end in two ways: it takes effect, or it becomes a request that the member has to
 * answer. An open request shows as a `PendingAsk` row above the actions. Both actions share one
 * error line and block each other while they run.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useNavigation } from 'expo-router';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import type { FamilyMember } from '@/contracts/members';
import { refreshKinds } from '@/data/cache/familyData';
import { ME_KEY } from '@/data/cache/keys';
import { useChangeRole, useRemoveMember } from '@/data/family/memberChanges';
import { useMemberRequests } from '@/data/family/requests';
import { spacing } from '@/design';
import { openTab } from '@/ui/screen/openTab';
import { Section } from '@/ui/screen/Section';
import { ConfirmRow } from '@/ui/settings/ConfirmRow';
import { useKitLayout } from '@/ui/sheet/kit/useKitLayout';
import { sayOnArrival } from '@/ui/spoken/sayOnArrival';
import { useAttempt } from '@/ui/useAttempt';
import { useOnChange } from '@/ui/useOnChange';
import { REMOVAL, roleChange } from './confirmations';
import { PendingAsk } from './PendingAsk';
import { SectionStatus } from './SectionStatus';

/** Changes a member's role, or removes them. The service decides if they have to agree first. */
export function MemberAdmin({ row }: { row: FamilyMember }) {
  const navigation = useNavigation();
  const glide = useKitLayout();
  const client = useQueryClient();
  const { mutateAsync: changeRole } = useChangeRole(row.id);
  const { mutateAsync: remove } = useRemoveMember(row.id);
  const pending = useMemberRequests(true).data?.outgoing.find((one) => one.memberId === row.id);
  // The whole state pair goes to both attempts, so there is a single message under the card and
  // not one for each action.
  const errorLine = useState<string | null>(null);
  const changing = useAttempt('Не удалось сменить роль, попробуй ещё раз', { errorLine });
  const removing = useAttempt('Не удалось убрать участника, попробуй ещё раз', { errorLine });
  const [wasAsked, setAsked] = useState(false);

  // Acts only when the request goes away; a new id leaves the note about the sent request in
  // place.
  useOnChange(pending?.id, (id) => {
    if (id) return;
    setAsked(false);
    // A request that has disappeared may have been accepted.
    void refreshKinds(client, [ME_KEY]);
  });

  const { to, label, confirm } = roleChange(row.displayName, row.role);
  const busy = changing.busy || removing.busy;
  const [error] = errorLine;

  const confirmRole = () =>
    changing.run(async () => {
      // Any other result means the role has changed already, so no note about a request is shown.
      if ((await changeRole(to)) === 'requested') setAsked(true);
    });

  const confirmRemoval = () =>
    removing.run(async () => {
      // An empty result counts as a completed removal, because only `requested` marks one that
      // waits for an answer.
      if ((await remove())?.requested) setAsked(true);
      // By a late response, people may be on another screen: they stay there.
      else if (navigation.isFocused()) {
        openTab('/family');
        sayOnArrival(`${row.displayName} больше не в семье`, true);
      }
    });

  // An error takes precedence over the note about the request. With neither, this is false and no
  // status line is drawn.
  const status =
    error ?? (wasAsked && `Просьба ушла: ${row.displayName}. Без ответа ничего не изменится.`);

  return (
    <Animated.View layout={glide} style={styles.admin}>
      <Section title="УПРАВЛЕНИЕ" index={3}>
        {pending && <PendingAsk key={pending.id} request={pending} />}
        <ConfirmRow
          // Closes an open sheet when the role changes: it would ask the opposite under the finger.
          key={to}
          neutral
          icon="family"
          label={label}
          confirm={confirm}
          disabled={busy}
          onConfirm={confirmRole}
        />
        <ConfirmRow
          label="Убрать из семьи"
          confirm={REMOVAL}
          disabled={busy}
          onConfirm={confirmRemoval}
        />
      </Section>
      {status && <SectionStatus text={status} danger={error !== null} />}
    </Animated.View>
  );
}

const styles = StyleSheet.create({ admin: { gap: spacing.sm } });

/*
 * Lists the children who need a guardian's consent in one card, with an explanation and a button
 * for each. It renders nothing when the list is empty. Confirming passes the child's memberId to
 * onGrant, and the entry goes away once the parent hands down a list without it.
 */
import { StyleSheet, View } from 'react-native';
import type { Family } from '@/contracts/members';
import { radius, spacing, useThemeColor } from '@/design';
import { Button } from '@/ui/primitives/Button';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { RewardCard } from '@/ui/rewards/RewardCard';
import { Appear } from '@/ui/screen/Appear';
import { StatusLine } from '@/ui/settings/form';

type Props = {
  pending: Family['pendingGuardianConsents'];
  isProven: boolean;
  /**
   * One flag for the whole list: with two children pending, both buttons show loading while either
   * consent is being sent.
   */
  busy: boolean;
  onGrant: (memberId: string) => void;
};

/** The children whose guardian has to renew the consent. */
export function PendingConsents({ pending, isProven, busy, onGrant }: Props) {
  const { accentSoft, accentText } = useThemeColor();
  // This return has to stay below the hook, since the list can become empty between renders and
  // hooks must run in the same order.
  if (pending.length === 0) return null;

  // An adult who isn't proven still sees the request, but with a disabled button and a line on how
  // to confirm themselves.
  return (
    <Appear>
      <RewardCard>
        <View style={[styles.badge, { backgroundColor: accentSoft }]}>
          <ThemedText variant="eyebrow" accessibilityRole="header" style={{ color: accentText }}>
            ТРЕБУЕТСЯ СОГЛАСИЕ
          </ThemedText>
        </View>
        {pending.map(({ memberId, displayName }, index) => (
          <View key={memberId} style={[styles.child, index > 0 && styles.next]}>
            <ThemedText>
              Подтверди согласие на обработку данных ребёнка ({displayName}) — срок действия
              закончился или версия политики изменилась.
            </ThemedText>
            {!isProven && (
              <StatusLine>
                Согласие даёт взрослый с подтверждённой почтой или мессенджером — подтверди почту во
                «Входе и устройствах».
              </StatusLine>
            )}
            <Button
              title="Подтвердить согласие"
              disabled={!isProven}
              loading={busy}
              onPress={() => onGrant(memberId)}
            />
          </View>
        ))}
      </RewardCard>
    </Appear>
  );
}

const styles = StyleSheet.create({
  badge: {
    alignSelf: 'flex-start',
    paddingHorizontal: 10,
    paddingVertical: 5,
    borderRadius: radius.full,
  },
  child: { gap: 12 },
  next: { marginTop: spacing.sm },
});

import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacing } from '@/design';
import { SubHeading } from '@/ui/screen/SubHeading';
import { GroupCard } from '@/ui/sheet/kit/GroupCard';

/** What waits for an adult's word, a row each. */
export function QueueCard({ children }: { children: ReactNode }) {
  return (
    <View style={styles.queue}>
      <View style={styles.heading}>
        <SubHeading>Ждут тебя</SubHeading>
      </View>
      <GroupCard>{children}</GroupCard>
    </View>
  );
}

const styles = StyleSheet.create({
  queue: { gap: spacing.sm },
  heading: { paddingHorizontal: spacing.xs },
});

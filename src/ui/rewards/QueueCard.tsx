import { type ReactNode, useRef } from 'react';
import { StyleSheet, type TextInstance, View } from 'react-native';
import { spacing } from '@/design';
import { SubHeading } from '@/ui/screen/SubHeading';
import { GroupCard } from '@/ui/sheet/kit/GroupCard';
import { usePageStart } from '@/ui/spoken/pageStart';

/** Everything that waits for an adult's decision, one row each. */
export function QueueCard({ children }: { children: ReactNode }) {
  const heading = useRef<TextInstance>(null);
  usePageStart(heading, 'queue');
  return (
    <View style={styles.queue}>
      <View style={styles.heading}>
        <SubHeading ref={heading}>Ждут тебя</SubHeading>
      </View>
      <GroupCard>{children}</GroupCard>
    </View>
  );
}

const styles = StyleSheet.create({
  queue: { gap: spacing.sm },
  heading: { paddingHorizontal: spacing.xs },
});

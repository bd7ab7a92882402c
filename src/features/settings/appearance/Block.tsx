import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { spacing } from '@/design';
import { Appear } from '@/ui/screen/Appear';
import { SectionHeader } from '@/ui/screen/SectionHeader';
import { typeset } from '@/ui/typeset';

type Props = { label: string; index: number; children: ReactNode };

/** Options directly on the page instead of a card, so that they show their real colours. */
export function Block({ label, index, children }: Props) {
  return (
    <Appear index={index} style={styles.block}>
      <SectionHeader label={typeset(label)} />
      {children}
    </Appear>
  );
}

const styles = StyleSheet.create({ block: { gap: spacing.sm } });

/*
 * Groups content in a card under an optional caption, and appears as one block in the screen's
 * staggered entrance, in the order given by `index`.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { spacing, useThemeColor } from '@/design';
import { GroupCard } from '@/ui/sheet/kit';
import { Appear } from './Appear';
import { SectionHeader } from './SectionHeader';

type Props = { title?: string; index?: number; danger?: boolean; children?: ReactNode };

export function Section({ title, index = 0, danger = false, children }: Props) {
  // The suffix `59` is a hex alpha of 89 out of 255, about 35%, so `palette.danger` has to be a
  // six-digit hex colour.
  const palette = useThemeColor();
  return (
    <Appear index={index} style={styles.section}>
      {title && <SectionHeader label={title} />}
      <GroupCard style={danger && [styles.danger, { borderColor: `${palette.danger}59` }]}>
        {children}
      </GroupCard>
    </Appear>
  );
}

const styles = StyleSheet.create({
  section: { gap: spacing.sm },
  danger: { borderWidth: 1.5, borderCurve: 'continuous' },
});

/*
 * Shows one step of adding somebody to the family: two tiles to choose from, the form for an adult
 * or the form for a child. It holds no state, so the parent decides which step is visible and each
 * choice travels up through `onPanel`. The results of the forms go straight to the parent's
 * callbacks, and closing the panel after a success is the parent's job.
 */
import type { ComponentProps, Ref } from 'react';
import { StyleSheet, View, type ViewInstance } from 'react-native';
import { radius, useThemeColor } from '@/design';
import { AdultForm } from '@/ui/members/invite/AdultForm';
import { FadeIn } from '@/ui/motion/FadeIn';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useShowFormEnd } from '@/ui/screen/formScroll';
import { useReadFirst } from '@/ui/spoken/useReadFirst';
import { ChildForm } from './ChildForm';

/**
 * An open panel's step. Closed is not a value here: the parent keeps null for it.
 */
export type Panel = 'choose' | 'adult' | 'child';

type AdultProps = ComponentProps<typeof AdultForm>;

/**
 * The callback types are taken from the forms themselves, so a change in what a form reports
 * surfaces here at compile time.
 */
type Props = Pick<AdultProps, 'code' | 'inviterName'> & {
  panel: Panel;
  onPanel: (panel: Panel | null) => void;
  onInvited: AdultProps['onSent'];
  onDismissed: AdultProps['onDismiss'];
  onChild: ComponentProps<typeof ChildForm>['onAdded'];
};

export function AddPanel({
  panel,
  onPanel,
  code,
  inviterName,
  onInvited,
  onDismissed,
  onChild,
}: Props) {
  if (panel === 'adult') {
    return (
      <AdultForm code={code} inviterName={inviterName} onSent={onInvited} onDismiss={onDismissed} />
    );
  }
  // Cancelling reports null, which closes the whole panel rather than returning to the tiles.
  if (panel === 'child') return <ChildForm onAdded={onChild} onCancel={() => onPanel(null)} />;
  return <WhoTiles onChoose={onPanel} />;
}

function WhoTiles({ onChoose }: { onChoose: (panel: Panel) => void }) {
  useShowFormEnd();
  // The ref goes to the first tile alone, in the order the tiles are read.
  const first = useReadFirst<ViewInstance>();
  return (
    <FadeIn duration={180} style={styles.tiles}>
      <WhoTile
        ref={first}
        title="Взрослого"
        line="войдёт по ссылке"
        onPress={() => onChoose('adult')}
      />
      <WhoTile title="Ребёнка" line="с твоим согласием" onPress={() => onChoose('child')} />
    </FadeIn>
  );
}

type TileProps = { ref?: Ref<ViewInstance>; title: string; line: string; onPress: () => void };

/**
 * Title and line are joined into one label, such as «Взрослого — войдёт по ссылке», so a screen
 * reader gets the choice as one phrase. The outer view takes an equal share of the row, which
 * keeps both tiles the same width whatever their text.
 */
function WhoTile({ ref, title, line, onPress }: TileProps) {
  const { track } = useThemeColor();
  return (
    <View style={styles.half}>
      <PressScale
        ref={ref}
        haptic
        accessibilityRole="button"
        accessibilityLabel={`${title} — ${line}`}
        onPress={onPress}
        style={[styles.tile, { backgroundColor: track }]}
      >
        <ThemedText variant="heading">{title}</ThemedText>
        <ThemedText variant="subhead">{line}</ThemedText>
      </PressScale>
    </View>
  );
}

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', gap: 10 },
  half: { flex: 1 },
  tile: { padding: 14, gap: 2, borderRadius: radius.card, borderCurve: 'continuous' },
});

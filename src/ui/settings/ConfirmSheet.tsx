/*
 * Asks for confirmation in a sheet: the consequences as bullets, an optional step to take first,
 * an optional note, then the action and the way out. Whether it is open is the parent's state, so
 * `onClose` has to make `visible` false. Each button calls `onClose`, and those that do something
 * call their own handler right after it.
 */
import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { fontFamily, radius, useThemeColor } from '@/design';
import { Button } from '@/ui/primitives/Button';
import { haptics } from '@/ui/primitives/haptics';
import { QuietAction } from '@/ui/primitives/QuietAction';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { OnceRead } from '@/ui/sheet/OnceRead';
import { Sheet } from '@/ui/sheet/Sheet';
import { typesetSmall } from '@/ui/typeset';

/**
 * The points also serve as React keys, so no two of them may be the same within one spec.
 */
export type ConfirmSpec = {
  title: string;
  /** What will happen, one bullet each. */
  points: readonly string[];
  /** Offered first, such as keeping a copy before everything goes. */
  before?: { label: string; onPress: () => void };
  /**
   * A line between the points and the buttons. Without it, no gap is left.
   */
  undo?: string;
  action: string;
  /**
   * The button that closes the sheet and does nothing else. "Отмена" if left out.
   */
  keep?: string;
};

type Props = { visible: boolean; spec: ConfirmSpec; onConfirm: () => void; onClose: () => void };

export function ConfirmSheet({ visible, spec, onConfirm, onClose }: Props) {
  const palette = useThemeColor();
  const { title, points, before, undo, action, keep = 'Отмена' } = spec;

  // Tied to `visible` alone, so the phone vibrates once per opening, not at each render of an open
  // sheet. Mounting it closed stays silent.
  useEffect(() => {
    if (visible) haptics.warning();
  }, [visible]);

  // The sheet closes first, because the action may open another sheet.
  const closeAnd = (act: () => void) => () => {
    onClose();
    act();
  };

  // `before` closes the sheet as well and doesn't run `onConfirm`: whoever takes that step has to
  // open the sheet again to go on.
  return (
    <Sheet visible={visible} title={title} onClose={onClose}>
      <View style={styles.list}>
        {points.map((point) => (
          <View key={point} style={styles.point}>
            <View style={[styles.dot, { backgroundColor: palette.danger }]} />
            <Text style={[styles.pointText, { color: palette.label }]}>{typesetSmall(point)}</Text>
          </View>
        ))}
      </View>
      {before && (
        <QuietAction role="link" title={before.label} onPress={closeAnd(before.onPress)} />
      )}
      {undo && <ThemedText variant="subhead">{typesetSmall(undo)}</ThemedText>}
      <View style={styles.list}>
        <OnceRead>
          <Button variant="danger" title={action} onPress={closeAnd(onConfirm)} />
        </OnceRead>
        <Button variant="soft" title={keep} onPress={onClose} />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  list: { gap: 10 },
  point: { flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
  dot: { width: 6, height: 6, marginTop: 8, borderRadius: radius.full },
  pointText: { flex: 1, fontSize: 15, lineHeight: 21, fontFamily: fontFamily.text },
});

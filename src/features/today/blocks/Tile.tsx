/*
 * Draws a pressable tile that sums up a list: the title on top, the caller's content below it, and
 * a press that opens the list. The loading variant is built on the same tile, so frame, title and
 * target stay put while skeleton blocks give way to the real content. The empty mark and the
 * shared text styles are pieces for callers to use inside the children.
 */
import { type Href, router } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { fontFamily, radius, spacing, useThemeColor } from '@/design';
import { PlusIcon } from '@/design/icons';
import { PressScale } from '@/ui/primitives/PressScale';
import { SkeletonBlock } from '@/ui/states/SkeletonList';

type Props = {
  title: string;
  /** What screen readers say for the whole tile. */
  spoken: string;
  /** The list that the tile summarises. */
  address: Href;
  children: ReactNode;
};

/**
 * The button is labelled with `spoken` alone, so figures drawn in the children have to be repeated
 * there. TasksTile, for example, passes «Дела сегодня: 2 из 5, просрочено 1».
 */
export function Tile({ title, spoken, address, children }: Props) {
  const { surface, label } = useThemeColor();
  return (
    <PressScale
      accessibilityRole="button"
      accessibilityLabel={spoken}
      onPress={() => router.navigate(address)}
      style={[styles.tile, { backgroundColor: surface }]}
    >
      <Text style={[styles.title, { color: label }]}>{title}</Text>
      {children}
    </PressScale>
  );
}

/** Shown until the list has loaded, because it would look empty otherwise. */
export const UnknownTile = (props: Omit<Props, 'spoken' | 'children'>) => (
  <Tile {...props} spoken={props.title}>
    <SkeletonBlock width={52} height={36} />
    <SkeletonBlock width="80%" height={14} />
  </Tile>
);

/**
 * Has no press handler of its own, because the tile around it already opens the list.
 */
export function EmptyTileMark() {
  const { track, secondaryLabel } = useThemeColor();
  return (
    <View style={[styles.empty, { backgroundColor: track }]}>
      <PlusIcon size={18} color={secondaryLabel} />
    </View>
  );
}

/**
 * Digits of equal width keep the count from shifting when it changes. Its line height of 36 equals
 * the height of the first skeleton block, so the number takes over that space without a jump.
 */
export const tileText = StyleSheet.create({
  count: {
    fontFamily: fontFamily.displaySemi,
    fontSize: 30,
    lineHeight: 36,
    letterSpacing: -1,
    fontVariant: ['tabular-nums'],
  },
  hint: { fontFamily: fontFamily.textMedium, fontSize: 13, lineHeight: 17 },
});

/**
 * With `space-between`, the title stays at the top and the last child at the bottom of the 140
 * points. The gap keeps them apart once the content needs more height.
 */
const styles = StyleSheet.create({
  tile: {
    flex: 1,
    minHeight: 140,
    padding: spacing.md,
    justifyContent: 'space-between',
    gap: 10,
    borderRadius: radius.group,
    borderCurve: 'continuous',
  },
  title: { fontFamily: fontFamily.textBold, fontSize: 14, lineHeight: 18 },
  empty: {
    width: 34,
    height: 34,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
});

/*
 * Draws the design's icons in a grid with their names below. The list is taken from the icon
 * module itself, so a newly exported icon appears without an edit.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { spacing, useThemeColor } from '@/design';
import * as icons from '@/design/icons';
import { ThemedText } from '@/ui/primitives/ThemedText';

export const title = 'Иконки';

/**
 * `Glyph` needs a `name` and is drawn separately below. Whatever else the module exports at run
 * time is rendered as a component with a `color`, so a constant or helper exported there would
 * break this page.
 */
const { Glyph, ...drawn } = icons;

export default function Icons() {
  const palette = useThemeColor();
  return (
    <View style={{ flexDirection: 'row', flexWrap: 'wrap', rowGap: spacing.md }}>
      {Object.entries(drawn).map(([name, Icon]) => (
        <Cell key={name} name={name.replace('Icon', '')}>
          <Icon color={palette.ink} />
        </Cell>
      ))}
      {(['send', 'check'] as const).map((name) => (
        <Cell key={name} name={`Glyph ${name}`}>
          <Glyph name={name} color={palette.accentText} />
        </Cell>
      ))}
    </View>
  );
}

/**
 * A fifth of the width, so five cells fit in a row.
 */
const Cell = ({ name, children }: { name: string; children: ReactNode }) => (
  <View style={{ width: '20%', alignItems: 'center', gap: spacing.xs }}>
    {children}
    <ThemedText variant="caption" numberOfLines={1} style={{ fontSize: 9 }}>
      {name}
    </ThemedText>
  </View>
);

import type { ReactNode } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { fontFamily, spacing, useThemeColor } from '@/design';
import { Glyph, type GlyphName } from '@/design/icons';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { typeset, typesetSmall } from '@/ui/typeset';

type Tone = 'ink' | 'danger';

/** The least width of the texts, or long words would break. A value beside them wraps first. */
const TEXTS_ROOM = 112;

function IconBubble({ icon, tone = 'ink' }: { icon: GlyphName; tone?: Tone }) {
  const palette = useThemeColor();
  return (
    <View style={styles.icon}>
      <Glyph
        name={icon}
        size={20}
        color={tone === 'danger' ? palette.danger : palette.secondaryLabel}
      />
    </View>
  );
}

export type RowBodyProps = {
  icon: GlyphName;
  tone?: Tone;
  label: string;
  sublabel?: string;
  value?: string;
  /** Puts the value beside both texts, or below them if it is too long. */
  valueBeside?: boolean;
  danger?: boolean;
  right?: ReactNode;
  /** Screen readers get everything from the control on the right. */
  isSilent?: boolean;
  /** The icon at the end, which shows where a press leads. */
  sign?: 'chevron' | 'external' | 'none';
};

/** Screen readers read the row's name and then its state, unless the name includes it. */
export const hintOf = (name: string | undefined, sublabel: string | undefined) =>
  sublabel && !name?.includes(sublabel) ? sublabel : undefined;

/** The look of every settings row. The components around it handle presses. */
export function RowBody({
  icon,
  tone,
  label,
  sublabel,
  value,
  valueBeside = false,
  danger = false,
  right,
  isSilent = false,
  sign = 'none',
}: RowBodyProps) {
  const palette = useThemeColor();
  const room = TEXTS_ROOM * useWindowDimensions().fontScale;
  const labelStyle = [styles.label, { color: danger ? palette.danger : palette.label }];
  const valueStyle = [styles.value, { color: palette.secondaryLabel }];

  return (
    <View style={styles.row}>
      <IconBubble icon={icon} tone={tone} />
      <View aria-hidden={isSilent} style={[styles.main, { minWidth: room }]}>
        <View style={[styles.texts, { flexBasis: room }]}>
          {value && !valueBeside ? (
            <View style={styles.topLine}>
              <Text style={labelStyle}>{typeset(label)}</Text>
              <Text style={valueStyle}>{value}</Text>
            </View>
          ) : (
            <Text style={labelStyle}>{typeset(label)}</Text>
          )}
          {sublabel && <ThemedText variant="subhead">{typesetSmall(sublabel)}</ThemedText>}
        </View>
        {value && valueBeside && <Text style={valueStyle}>{value}</Text>}
      </View>
      {right}
      {sign === 'chevron' && <Glyph name="chevron-right" size={22} color={palette.chevron} />}
      {sign === 'external' && <Glyph name="external" size={18} color={palette.chevron} />}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    paddingHorizontal: spacing.md,
    paddingVertical: 12,
  },
  icon: { width: 20, alignItems: 'center' },
  main: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12 },
  texts: { flexGrow: 1, flexShrink: 1, gap: 1 },
  topLine: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    columnGap: spacing.sm,
  },
  label: { fontSize: 15, lineHeight: 20, fontFamily: fontFamily.textSemi },
  value: { fontSize: 15, lineHeight: 20, fontFamily: fontFamily.textMedium },
});

/*
 * Renders one remembered item as a pressable row: an icon for people and places, an optional label
 * with its owner, the text, and a caption from `memoryMeta`. Names and colours of members come
 * from the shared `meta`, so the row fetches nothing itself. The row is memoized, and a press
 * hands the item back to the caller.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { MemoryItem } from '@/contracts/memory';
import { RECORD_LABELS } from '@/contracts/rules/recordLabels';
import { fontFamily, radius, spacing, text, useThemeColor } from '@/design';
import { LockIcon, PersonIcon, PlaceIcon } from '@/design/icons';
import { Press } from '@/ui/primitives/Press';
import { usePressed } from '@/ui/usePressed';
import { ColorDot } from './ColorDot';
import { type MemoryMetaContext, memoryMeta } from './memoryWording';

export type MemoryLineProps = {
  item: MemoryItem;
  /**
   * `memo` compares props by reference, so a new context object renders every row again.
   */
  meta: MemoryMetaContext;
  /** Shows the member to whom a person or place belongs. */
  showOwner?: boolean;
  /** Needed where no card clips the corners of the pressed row. */
  roundTop?: boolean;
  roundBottom?: boolean;
  /**
   * Receives the item, so one stable function can serve all rows and keep `memo` effective.
   */
  onPress: (item: MemoryItem) => void;
};

/** One thing that Тамиро knows. It has no animated views: the memory holds hundreds of rows. */
export const MemoryLine = memo(function MemoryLine({
  item,
  meta,
  showOwner = true,
  roundTop,
  roundBottom,
  onPress,
}: MemoryLineProps) {
  const palette = useThemeColor();
  const { pressed, pressHandlers } = usePressed();
  const caption = memoryMeta(item, meta);
  const isPrivate = item.visibility === 'PRIVATE';
  // Shown only beside a label. A member missing from `names`, or an item with no subject, gives no
  // owner and so no tag.
  const owner = item.label && showOwner ? meta.names.get(item.subjectMemberId ?? '') : undefined;
  // Follows the order on screen. Missing parts are undefined or false and get filtered out, so a
  // private item without a label is read as its text, the words for «only mine» and the caption,
  // joined by full stops.
  const spoken = [item.label, owner, item.text, isPrivate && RECORD_LABELS.onlyMine, caption];

  return (
    <Press
      {...pressHandlers}
      accessibilityRole="button"
      accessibilityLabel={spoken.filter(Boolean).join('. ')}
      accessibilityHint="Открыть, чтобы поправить или забыть"
      onPress={() => onPress(item)}
      style={[
        styles.row,
        roundTop && styles.top,
        roundBottom && styles.bottom,
        pressed && { backgroundColor: palette.track },
      ]}
    >
      <KindIcon kind={item.kind} />
      <View style={styles.texts}>
        {item.label ? (
          <View style={styles.labelLine}>
            <Text style={[styles.label, { color: palette.label }]}>{item.label}</Text>
            {owner && item.subjectMemberId && (
              <OwnerTag name={owner} color={meta.colors.get(item.subjectMemberId)} />
            )}
          </View>
        ) : null}
        <Text style={[text.body, { color: palette.label }]}>{item.text}</Text>
        <View style={styles.metaLine}>
          {isPrivate && <LockIcon size={13} color={palette.secondaryLabel} />}
          <Text style={[styles.meta, { color: palette.secondaryLabel }]}>
            {isPrivate ? `${RECORD_LABELS.onlyMine} · ${caption}` : caption}
          </Text>
        </View>
      </View>
    </Press>
  );
});

function KindIcon({ kind }: Pick<MemoryItem, 'kind'>) {
  const { accentSoft, accentText } = useThemeColor();
  // Other kinds get no placeholder, so their text starts at the row's left padding.
  if (kind !== 'PERSON' && kind !== 'PLACE') return null;
  const Icon = kind === 'PERSON' ? PersonIcon : PlaceIcon;
  return (
    <View style={[styles.kind, { backgroundColor: accentSoft }]}>
      <Icon size={16} color={accentText} />
    </View>
  );
}

/**
 * `color` is missing when the member has no entry in `meta.colors`; the dot then takes the neutral
 * `chevron` colour.
 */
function OwnerTag({ name, color }: { name: string; color?: string }) {
  const { track, chevron, secondaryLabel } = useThemeColor();
  return (
    <View style={[styles.owner, { backgroundColor: track }]}>
      <ColorDot size={8} color={color ?? chevron} />
      <Text numberOfLines={1} style={[styles.ownerName, { color: secondaryLabel }]}>
        {name}
      </Text>
    </View>
  );
}

/**
 * `minWidth: 0` and `flexShrink` let long text shrink within the row. `labelLine` wraps, so an
 * owner tag that doesn't fit beside the label moves below it. In `label` the font family comes
 * after the `text.body` spread, because the later key wins.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12, paddingHorizontal: spacing.md, paddingVertical: 13 },
  top: { borderTopLeftRadius: radius.group, borderTopRightRadius: radius.group },
  bottom: { borderBottomLeftRadius: radius.group, borderBottomRightRadius: radius.group },
  kind: {
    width: 30,
    height: 30,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  texts: { flex: 1, minWidth: 0, gap: 3 },
  labelLine: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacing.sm,
    rowGap: 3,
  },
  label: { ...text.body, maxWidth: '100%', fontFamily: fontFamily.textHeavy },
  owner: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: spacing.sm,
    paddingVertical: 2,
    borderRadius: radius.full,
  },
  ownerName: { flexShrink: 1, fontSize: 12, lineHeight: 16, fontFamily: fontFamily.textSemi },
  metaLine: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  meta: { flexShrink: 1, fontSize: 12, lineHeight: 16, fontFamily: fontFamily.text },
});

/*
 * Shows a loaded memory as an introduction with the count, filter chips, and items grouped into
 * titled cards. The same items and members give the filters and the sections. The chosen key is
 * first checked against the filters, then selects the sections, which are flattened into one array
 * of rows for PageRows. Choosing a section and opening an item are left to the parent.
 */
import { StyleSheet, View } from 'react-native';
import type { FamilyMember } from '@/contracts/members';
import type { MemoryItem } from '@/contracts/memory';
import { radius, spacing, useThemeColor } from '@/design';
import { PageRows } from '@/ui/lists/PageRows';
import { Appear } from '@/ui/screen/Appear';
import { SectionHeader } from '@/ui/screen/SectionHeader';
import { ColorDot } from '../ColorDot';
import { MascotSays } from '../MascotSays';
import { MemoryLine } from '../MemoryLine';
import {
  EVERYTHING,
  type MemorySectionGroup,
  memoryFilters,
  memorySections,
} from '../memorySections';
import { type MemoryMetaContext, memoryCountLabel } from '../memoryWording';
import { FilterChips } from './FilterChips';

type Props = {
  items: readonly MemoryItem[];
  members: readonly FamilyMember[];
  meta: MemoryMetaContext;
  /** If this section disappears, everything is shown until it reappears. */
  chosen: string;
  onChoose: (key: string) => void;
  onOpen: (item: MemoryItem) => void;
};

/**
 * A heading or an item. renderRow tells them apart by the presence of `item`, so a heading must
 * not get a property of that name.
 */
type Row =
  | { key: string; section: MemorySectionGroup }
  | { key: string; card: string; item: MemoryItem; isFirst: boolean; isLast: boolean };

/**
 * A section of three items gives four rows: the heading, then the items, of which the first and
 * the last round the card. A single item is both. The section's key is part of an item's key, so
 * the same item under two sections would still have two different keys.
 */
const rowsOf = (section: MemorySectionGroup): Row[] => [
  { key: section.key, section },
  ...section.items.map((item, at) => ({
    key: `${section.key} ${item.id}`,
    card: section.key,
    item,
    isFirst: at === 0,
    isLast: at === section.items.length - 1,
  })),
];

export function MemoryList({ items, members, meta, chosen, onChoose, onOpen }: Props) {
  const { surface } = useThemeColor();
  const filters = memoryFilters(items, members);
  // Worked out on each render and not written back, so the parent's `chosen` is kept while its
  // section is missing. This also covers a key that matches no filter from the start.
  const inForce = filters.some(({ key }) => key === chosen) ? chosen : EVERYTHING;
  const rows = memorySections(items, members, inForce).flatMap(rowsOf);

  // Sections carry only a member's id; the colour comes from the same `meta` that words the items.
  const renderRow = (row: Row) =>
    'item' in row ? (
      <MemoryLine
        item={row.item}
        meta={meta}
        roundTop={row.isFirst}
        roundBottom={row.isLast}
        onPress={onOpen}
      />
    ) : (
      <SectionTitle title={row.section.title} color={meta.colors.get(row.section.memberId ?? '')} />
    );

  // The count in the introduction is of the whole memory and doesn't follow the chosen section.
  // The chips are left out when there are no filters.
  return (
    <View style={styles.head}>
      <Appear style={[styles.intro, { backgroundColor: surface }]}>
        <MascotSays
          size={52}
          title={memoryCountLabel(items.length)}
          line="Учитываю в записях и ответах. Скажи в чате «запомни…» или добавь здесь."
        />
      </Appear>
      {filters.length > 0 && (
        <FilterChips filters={filters} inForce={inForce} onChoose={onChoose} />
      )}
      <PageRows rows={rows} renderRow={renderRow} />
    </View>
  );
}

/**
 * Without a colour, the heading has neither the dot nor the left padding that goes with it.
 */
function SectionTitle({ title, color }: { title: string; color?: string }) {
  return (
    <View style={[styles.title, color !== undefined && styles.dotted]}>
      {color && <ColorDot size={10} color={color} />}
      <View style={styles.name}>
        <SectionHeader label={title.toUpperCase()} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  head: { gap: spacing.md },
  intro: { padding: spacing.md, borderRadius: radius.group, borderCurve: 'continuous' },
  title: { flexDirection: 'row', alignItems: 'center', gap: 2, paddingTop: 18, paddingBottom: 6 },
  dotted: { paddingLeft: spacing.xs },
  name: { flex: 1, minWidth: 0 },
});

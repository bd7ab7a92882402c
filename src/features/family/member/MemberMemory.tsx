/*
 * Lists what is remembered about one member and lets the viewer add to it or edit it. The family's
 * whole memory comes from `useMemoryData` and is narrowed here to this member. Tapping a row or
 * the plus row goes through the one `sheet` object, which `MemorySheet` at the end renders.
 * Loading, failure and emptiness each have their own content inside the card, while the plus row
 * stays in all of them.
 */
import { StyleSheet, View } from 'react-native';
import type { FamilyMember } from '@/contracts/members';
import { apiErrorMessage } from '@/data/api/errors';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { spacing, useThemeColor } from '@/design';
import { useNow } from '@/time/useNow';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { RecordRow } from '@/ui/records/RecordRow';
import { Appear } from '@/ui/screen/Appear';
import { SectionHeader } from '@/ui/screen/SectionHeader';
import { ActionChip } from '@/ui/sheet/kit';
import { Divider, GroupCard } from '@/ui/sheet/kit/GroupCard';
import { SpokenText } from '@/ui/spoken/SpokenText';
import { SkeletonList } from '@/ui/states/SkeletonList';
import { MemoryRow } from '../memory/MemoryRow';
import { memberMemory } from '../memory/memorySections';
import { memoryCountLabel, memoryMetaContext } from '../memory/memoryWording';
import { MemorySheet } from '../memory/sheet/MemorySheet';
import { useMemorySheet } from '../memory/sheet/useMemorySheet';
import { useMemoryData } from '../memory/useMemoryData';
import { PlusRow } from '../PlusRow';

/** What Тамиро knows about a member, and the people and places that are theirs. */
export function MemberMemory({ row, viewer }: { row: FamilyMember; viewer: FamilyMember }) {
  const { secondaryLabel, danger } = useThemeColor();
  const { memory, members, items: all } = useMemoryData();
  const sheet = useMemorySheet();
  // Built once per render and shared by all the rows and the sheet, so their captions use the same
  // moment and time zone.
  const meta = memoryMetaContext(members, viewer, useNow(), useZoneHere());

  const items = memberMemory(all, row.id);
  // Tests for data and not for the query's status: a refetch that fails after a successful load
  // keeps the old data, and the rows should stay on screen then.
  const isLoaded = memory.data !== undefined;
  // An error counts only while there is nothing to show. Exactly one of `isLoaded`, `hasFailed`
  // and `isLoading` is true at a time.
  const hasFailed = !isLoaded && memory.isError;
  const isLoading = !isLoaded && !hasFailed;
  // Needs `isLoaded`, or the hint that nothing is known yet would appear during loading.
  const isEmpty = isLoaded && items.length === 0;
  // False for an empty list, so the header shows no count instead of a zero.
  const count = items.length > 0 && (
    <ThemedText variant="subhead">{memoryCountLabel(items.length)}</ThemedText>
  );

  return (
    <Appear index={1} style={styles.block}>
      <SectionHeader label="ЧТО ТАМИРО ЗНАЕТ" trailing={count} />
      <GroupCard>
        {/* In a single child: the rows have their own dividers, which fade with them. */}
        <View>
          {isLoading && <SkeletonList rows={2} style={styles.skeleton} />}
          {isEmpty && (
            <ThemedText style={[styles.empty, { color: secondaryLabel }]}>
              Пока ничего. Скажи в чате «запомни…» или добавь здесь.
            </ThemedText>
          )}
          {hasFailed && (
            <RecordRow
              title="Не получилось загрузить"
              metaSlot={
                <SpokenText isAlert variant="subhead" style={{ color: danger }}>
                  {apiErrorMessage(memory.error)}
                </SpokenText>
              }
              actions={
                <ActionChip
                  label="Повторить"
                  disabled={memory.isFetching}
                  onPress={() => memory.refetch()}
                />
              }
            />
          )}
          {items.map((item, index) => (
            <MemoryRow
              key={item.id}
              item={item}
              meta={meta}
              first={index === 0}
              showOwner={false}
              onPress={sheet.edit}
            />
          ))}
          {!isEmpty && <Divider />}
          <PlusRow
            label="Добавить"
            accessibilityLabel="Добавить сведение"
            inset={spacing.md}
            onPress={() => sheet.create(row.id)}
          />
        </View>
      </GroupCard>
      <MemorySheet sheet={sheet} members={members} viewer={viewer} meta={meta} />
    </Appear>
  );
}

const styles = StyleSheet.create({
  block: { gap: spacing.sm },
  skeleton: { padding: spacing.sm },
  empty: { paddingHorizontal: spacing.md, paddingTop: spacing.md },
});

/*
 * Puts the memory screen together and decides which state it shows. Without a member or a family
 * there is only the header; after that come the list, the invitation to add something, or the wait
 * for the data. One sheet state serves adding and editing: the header's button and the empty state
 * open it blank, a row opens it with its item. The chosen section is held here, so it outlives
 * MemoryList when the last item goes.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { radius, spacing, useThemeColor } from '@/design';
import { PlusIcon } from '@/design/icons';
import { useNow } from '@/time/useNow';
import { ScrollPage } from '@/ui/lists/ScrollPage';
import { PressScale } from '@/ui/primitives/PressScale';
import { ScreenFrame } from '@/ui/screen/ScreenFrame';
import { ScreenHeader } from '@/ui/screen/ScreenHeader';
import { readersPress } from '@/ui/spoken/useReaderBack';
import { AwaitedList } from '@/ui/states/AwaitedList';
import { EmptyState } from '@/ui/states/EmptyState';
import { backToFamily } from '../../backToFamily';
import { EVERYTHING } from '../memorySections';
import { memoryMetaContext } from '../memoryWording';
import { MemorySheet } from '../sheet/MemorySheet';
import { useMemorySheet } from '../sheet/useMemorySheet';
import { useMemoryData } from '../useMemoryData';
import { GUTTER } from './FilterChips';
import { MemoryList } from './MemoryList';

const TITLE = 'Что Тамиро знает';

/** `filter` is the key of the section to show first. */
export function MemoryScreen({ filter = EVERYTHING }: { filter?: string }) {
  const { background } = useThemeColor();
  // `items` is empty both before loading and when nothing is remembered; `memory.data` tells the
  // two apart below.
  const { member, family, memory, members, items } = useMemoryData();
  const { bottom } = useSafeAreaInsets();
  const now = useNow();
  const timeZone = useZoneHere();
  const sheet = useMemorySheet();
  // The prop only sets the first value. If `filter` changes while the screen stays mounted, the
  // selection doesn't follow it.
  const [chosen, choose] = useState(filter);

  // This return has to stay below the hooks, since React needs the same hooks in every render.
  // Past it, `member` is known to be present, as the context and the sheet require.
  if (!member || !family) {
    return (
      <ScreenFrame>
        <ScreenHeader title={TITLE} onBack={backToFamily} />
      </ScreenFrame>
    );
  }

  // Shared by the list and the sheet, so an item has the same author and day in both.
  const meta = memoryMetaContext(members, member, now, timeZone);
  // The wrapper drops any argument of the press handler, which `create` would otherwise take for
  // the id of the member concerned.
  const add = () => sheet.create();

  // Only the top inset is applied to the frame. The bottom one is added to the scrolled content,
  // so rows pass beneath it and the last can still be scrolled clear. Below, a loaded empty array
  // is truthy and leads to EmptyState, while undefined data leads to AwaitedList.
  return (
    <SafeAreaView
      edges={['top']}
      {...readersPress}
      style={[styles.screen, { backgroundColor: background }]}
    >
      <ScrollPage contentStyle={{ ...styles.page, paddingBottom: bottom + spacing.xl }}>
        <View style={styles.head}>
          <ScreenHeader title={TITLE} onBack={backToFamily} right={<AddButton onPress={add} />} />
          {items.length > 0 ? (
            <MemoryList
              items={items}
              members={members}
              meta={meta}
              chosen={chosen}
              onChoose={choose}
              onOpen={sheet.edit}
            />
          ) : memory.data ? (
            <EmptyState
              mascot="head"
              title="Пока ничего не знаю"
              hint="Скажи в чате «запомни…» или добавь здесь — учту в записях и ответах."
              actionLabel="Запомнить"
              onAction={add}
            />
          ) : (
            <AwaitedList query={memory} rows={4} />
          )}
        </View>
      </ScrollPage>
      <MemorySheet sheet={sheet} members={members} viewer={member} meta={meta} />
    </SafeAreaView>
  );
}

/**
 * The button has only an icon, so its accessibility label is the one name a screen reader can
 * announce.
 */
function AddButton({ onPress }: { onPress: () => void }) {
  const { ink, labelContrast } = useThemeColor();
  return (
    <PressScale
      to={0.92}
      haptic
      accessibilityRole="button"
      accessibilityLabel="Запомнить новое"
      onPress={onPress}
      style={[styles.add, { backgroundColor: ink }]}
    >
      <PlusIcon size={20} color={labelContrast} />
    </PressScale>
  );
}

/**
 * The paddings of `page` and `head` add up to GUTTER: (GUTTER - spacing.md) + spacing.md.
 * FilterChips cancels exactly this sum, so the two must change together.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  // The margins of a `ScreenFrame`. Most of them are already part of the page's rows.
  page: { paddingHorizontal: GUTTER - spacing.md },
  head: { paddingHorizontal: spacing.md, paddingTop: 14, gap: 22 },
  add: {
    width: 44,
    height: 44,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
});

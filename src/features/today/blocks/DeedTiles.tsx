/*
 * Shows two pressable tiles side by side, one for today's tasks and one for purchases, each
 * leading to its own tab of the lists screen. The counts come in as props and nothing is fetched
 * or stored here. Both tiles share one frame, which handles the press and the spoken label, and
 * fall back to the same mark when there is nothing to count.
 */
import { type Href, router } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { Purchase } from '@/contracts/lists';
import { purchaseChipLabel } from '@/contracts/rules/purchaseWording';
import { fontFamily, radius, spacing, useThemeColor } from '@/design';
import { PlusIcon } from '@/design/icons';
import { PressScale } from '@/ui/primitives/PressScale';
import { ProgressRing } from './ProgressRing';

type TasksProps = {
  /**
   * Expected to stay within `total`, because the ring draws the share done / total.
   */
  done: number;
  total: number;
  /** The title of the first one still open. */
  next: string | undefined;
  /**
   * Shown and spoken apart from done and total, so it can be above zero even when today has no
   * tasks.
   */
  overdue: number;
};

type Props = TasksProps & { toBuy: readonly Purchase[] };

/** The two lists of the family, each with what it still asks for. */
export const DeedTiles = ({ toBuy, ...tasks }: Props) => (
  <View style={styles.tiles}>
    <TasksTile {...tasks} />
    <PurchasesTile toBuy={toBuy} />
  </View>
);

function TasksTile({ done, total, next, overdue }: TasksProps) {
  const { danger, label, secondaryLabel, tertiaryLabel } = useThemeColor();
  // An open task's title comes first. Without one, a total of 3 gives «Всё сделано» and a total of
  // 0 gives «На сегодня дел нет».
  const hint = next ?? (total > 0 ? 'Всё сделано' : 'На сегодня дел нет');
  // The hint is dimmed only when there is nothing for today and nothing overdue. An overdue task
  // keeps it in the full label colour.
  const isQuiet = total === 0 && overdue === 0;
  // Carries its own leading comma, so it can be empty: 2 of 5 with 1 overdue is read as «Дела
  // сегодня: 2 из 5, просрочено 1».
  const spokenOverdue = overdue > 0 ? `, просрочено ${overdue}` : '';

  return (
    <Tile
      title="Дела сегодня"
      spoken={`Дела сегодня: ${done} из ${total}${spokenOverdue}`}
      address="/lists?tab=tasks"
    >
      {total > 0 ? (
        <View style={styles.counted}>
          <ProgressRing done={done} total={total} />
          <Text maxFontSizeMultiplier={1.15} style={[styles.count, { color: label }]}>
            {done}
            <Text style={[styles.total, { color: tertiaryLabel }]}>/{total}</Text>
          </Text>
        </View>
      ) : (
        <EmptyTileMark />
      )}
      <View>
        {overdue > 0 && (
          <Text numberOfLines={1} style={[styles.hint, { color: danger }]}>
            {`Просрочено: ${overdue}`}
          </Text>
        )}
        <Text
          numberOfLines={overdue > 0 ? 1 : 2}
          style={[styles.hint, { color: isQuiet ? secondaryLabel : label }]}
        >
          {hint}
        </Text>
      </View>
    </Tile>
  );
}

/**
 * How many purchases are named before the rest are folded into a number. They are taken from the
 * front, so the order of `toBuy` decides which ones show.
 */
const CHIPS = 2;

function PurchasesTile({ toBuy }: Pick<Props, 'toBuy'>) {
  const { label, secondaryLabel } = useThemeColor();
  // Five purchases give two chips and «+3». With two or fewer this is zero or negative, and the
  // extra chip is left out.
  const more = toBuy.length - CHIPS;

  // The label speaks the full count, not just the purchases that fit as chips.
  return (
    <Tile title="Купить" spoken={`Купить: ${toBuy.length}`} address="/lists?tab=purchases">
      {toBuy.length > 0 ? (
        <>
          <Text maxFontSizeMultiplier={1.15} style={[styles.count, { color: label }]}>
            {toBuy.length}
          </Text>
          <View style={styles.chips}>
            {toBuy.slice(0, CHIPS).map((purchase) => (
              <Chip key={purchase.id} label={purchaseChipLabel(purchase)} />
            ))}
            {more > 0 && <Chip label={`+${more}`} />}
          </View>
        </>
      ) : (
        <>
          <EmptyTileMark />
          <Text style={[styles.hint, { color: secondaryLabel }]}>Список пуст</Text>
        </>
      )}
    </Tile>
  );
}

/**
 * `spoken` is the whole accessibility label of the button, so a count that matters has to be put
 * into it as well as into the children.
 */
type TileProps = { title: string; spoken: string; address: Href; children: ReactNode };

/**
 * The entire surface is one button, so the children should only display things. They are spread
 * down the tile's height, with the title on top.
 */
function Tile({ title, spoken, address, children }: TileProps) {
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

function Chip({ label }: { label: string }) {
  const palette = useThemeColor();
  // The text element itself is the pill, so one style sets both its background and its letters.
  const colors = { backgroundColor: palette.track, color: palette.label };
  return (
    <Text numberOfLines={1} style={[styles.chip, colors]}>
      {label}
    </Text>
  );
}

/**
 * Only a picture: the press belongs to the tile around it.
 */
function EmptyTileMark() {
  const { track, secondaryLabel } = useThemeColor();
  return (
    <View style={[styles.empty, { backgroundColor: track }]}>
      <PlusIcon size={18} color={secondaryLabel} />
    </View>
  );
}

/**
 * Equal flex gives both tiles the same width, and the minimum height keeps an empty one from
 * shrinking. A chip is capped at the full row width, so a long name is cut to one line instead of
 * widening the tile.
 */
const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', gap: 10 },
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
  counted: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  count: {
    fontFamily: fontFamily.displaySemi,
    fontSize: 30,
    lineHeight: 36,
    letterSpacing: -1,
    fontVariant: ['tabular-nums'],
  },
  total: { fontSize: 18 },
  hint: { fontFamily: fontFamily.textMedium, fontSize: 13, lineHeight: 17 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  chip: {
    maxWidth: '100%',
    paddingHorizontal: 9,
    paddingVertical: 4,
    borderRadius: radius.full,
    overflow: 'hidden',
    fontFamily: fontFamily.textMedium,
    fontSize: 12,
    lineHeight: 16,
  },
  empty: {
    width: 34,
    height: 34,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
});

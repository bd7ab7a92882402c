import { StyleSheet, Text, View } from 'react-native';
import { useThemeColor } from '@/design';
import { typeset } from '@/ui/typeset';
import { ProgressRing } from './ProgressRing';
import { EmptyTileMark, Tile, tileText, UnknownTile } from './Tile';

type Props = {
  isKnown: boolean;
  /** Number of today's tasks that are done. */
  done: number;
  total: number;
  /** Title of the first task that nobody has ticked yet. */
  next: string | undefined;
  overdue: number;
};

const TILE = { title: 'Дела сегодня', address: '/lists?tab=tasks' } as const;

export function TasksTile({ isKnown, done, total, next, overdue }: Props) {
  const { label, secondaryLabel, danger } = useThemeColor();
  if (!isKnown) return <UnknownTile {...TILE} />;

  const hint = next ?? restWords(done, total, overdue);
  const isFree = total === 0 && overdue === 0;
  const spokenOverdue = overdue > 0 ? `, просрочено ${overdue}` : '';

  return (
    <Tile {...TILE} spoken={`Дела сегодня: ${done} из ${total}${spokenOverdue}`}>
      {total > 0 ? <Count done={done} total={total} /> : <EmptyTileMark />}
      <View>
        {overdue > 0 && (
          // In a larger font, the number would be cut off on a small phone.
          <Text
            numberOfLines={1}
            maxFontSizeMultiplier={1.15}
            style={[tileText.hint, { color: danger }]}
          >
            {`Просрочено: ${overdue}`}
          </Text>
        )}
        {hint && (
          <Text
            numberOfLines={overdue > 0 ? 1 : 2}
            style={[tileText.hint, { color: isFree ? secondaryLabel : label }]}
          >
            {typeset(hint)}
          </Text>
        )}
      </View>
    </Tile>
  );
}

function restWords(done: number, total: number, overdue: number) {
  if (total === 0) return 'На сегодня дел нет';
  // Children have ticked the rest, and an adult hasn't checked it yet.
  if (done < total) return 'На проверке';
  // «Всё сделано» would contradict «Просрочено: 1» above it.
  return overdue > 0 ? null : 'Всё сделано';
}

function Count({ done, total }: Pick<Props, 'done' | 'total'>) {
  const { label, tertiaryLabel } = useThemeColor();
  return (
    <View style={styles.counted}>
      <ProgressRing done={done} total={total} />
      <Text maxFontSizeMultiplier={1.15} style={[tileText.count, { color: label }]}>
        {done}
        <Text style={[styles.total, { color: tertiaryLabel }]}>/{total}</Text>
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  counted: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  total: { fontSize: 18 },
});

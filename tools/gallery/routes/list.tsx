import { memo, useEffect, useState } from 'react';
import { spacing, useThemeColor } from '@/design';
import { LongList } from '@/ui/lists/LongList';
import { RecordMarks } from '@/ui/records/RecordMarks';
import { RecordRow } from '@/ui/records/RecordRow';
import { TaskRow } from '@/ui/tasks/TaskRow';
import { type DayRecord, longDay } from '../longDay';

/** The most drawn thing in the app, a thousand times. */
export default function LongListRoute() {
  const palette = useThemeColor();
  const [records, setRecords] = useState(longDay);

  // It takes the id and doesn't read `records`, so it stays the same function after a tick.
  // The untouched records stay the same objects, as they do in the query cache.
  const tick = (id: string) =>
    setRecords((all) => all.map((one) => (one.id === id ? { ...one, done: !one.done } : one)));

  return (
    <LongList
      style={{ backgroundColor: palette.background }}
      contentContainerStyle={{ paddingVertical: spacing.sm }}
      data={records}
      keyExtractor={(record) => record.id}
      renderItem={({ item }) => <Row record={item} onTick={tick} />}
    />
  );
}

type RowProps = { record: DayRecord; onTick: (id: string) => void };

/** One tick redraws one row. */
const Row = memo(function Row({ record, onTick }: RowProps) {
  const { id, title, time, people, done } = record;
  const { tertiaryLabel } = useThemeColor();
  useCountedDraws(title);

  if (record.isTask) {
    return (
      <TaskRow
        title={title}
        meta="До вечера"
        done={done}
        people={people}
        onToggle={() => onTick(id)}
        onPress={open}
      />
    );
  }
  return (
    <RecordRow
      time={time}
      title={title}
      meta="Бассейн «Дельфин»"
      marks={<RecordMarks entry={record} color={tertiaryLabel} size={12} />}
      people={people}
      onPress={open}
    />
  );
});

const open = () => {};

/** The gallery's own: its scenario reads from the page's timeline which rows were drawn. */
function useCountedDraws(title: string) {
  useEffect(() => {
    performance.mark(title);
  });
}

import { memo, useEffect, useState } from 'react';
import { spacing, useThemeColor } from '@/design';
import { LongList } from '@/ui/lists/LongList';
import { RecordMarks } from '@/ui/records/RecordMarks';
import { RecordRow } from '@/ui/records/RecordRow';
import { TaskRow } from '@/ui/tasks/TaskRow';
import { type DayRecord, longDay } from '../longDay';

/** The app's most common rows, a thousand of them. */
export default function LongListRoute() {
  const palette = useThemeColor();
  const [records, setRecords] = useState(longDay);

  // `tick` takes the id and doesn't read `records`, so it stays the same function after a tick.
  // Unchanged records stay the same objects, as they do in the query cache.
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

/** A tick re-renders only its own row. */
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

/** Marks each render in the page's timeline, for the gallery's scenario. */
function useCountedDraws(title: string) {
  useEffect(() => {
    performance.mark(title);
  });
}

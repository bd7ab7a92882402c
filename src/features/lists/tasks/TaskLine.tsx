import { memo, useEffect, useState } from 'react';
import { CALM_MS } from '@/design';
import type { NextRow } from '@/ui/lists/useNextRow';
import { SpokenTaskRow, TaskRow } from '@/ui/tasks/TaskRow';

type Props = {
  id: string;
  title: string;
  caption: string;
  isLate: boolean;
  done: boolean;
  isLocked: boolean;
  /** The viewer's tick only asks an adult to check the task. */
  asksForCheck: boolean;
  stars: number | null;
  /** For screen readers, which would otherwise stop here twice. */
  isOneStop: boolean;
  /** The row's key in `useNextRow`. */
  row: string;
  noteStop: NextRow['noteStop'];
  ownerName?: string;
  ownerColor: string;
  onTick: (id: string, done: boolean) => void;
  onOpen: (id: string) => void;
};

/**
 * One tick re-renders one row. The props are plain values instead of the task: the refetch after a
 * tick changes the order, and the cache then creates a new object for every task that has moved.
 */
export const TaskLine = memo(function TaskLine(line: Props) {
  const { id, done, ownerName, noteStop, onTick, onOpen } = line;
  // The box responds within a frame; a long list takes a few more to be sorted again.
  const [touched, setTouched] = useState<boolean | null>(null);
  useEffect(() => {
    if (touched === null) return;
    const timer = setTimeout(() => setTouched(null), CALM_MS);
    return () => clearTimeout(timer);
  }, [touched]);

  const toggle = () => {
    if (!line.asksForCheck) setTouched(!done);
    onTick(id, !done);
  };

  const row = {
    title: line.title,
    meta: line.caption,
    metaDanger: line.isLate,
    done: touched ?? done,
    stars: line.stars,
    people: ownerName === undefined ? undefined : [{ name: ownerName, color: line.ownerColor }],
    toggleDisabled: line.isLocked,
    onToggle: toggle,
    onPress: () => onOpen(id),
  };
  if (!line.isOneStop) return <TaskRow {...row} />;
  return <SpokenTaskRow {...row} stop={(stop) => noteStop(line.row, stop)} />;
});

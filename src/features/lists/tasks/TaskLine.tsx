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
  /** The viewer's tick would only ask an adult to look. */
  asksForCheck: boolean;
  stars: number | null;
  /** For whoever listens: with a tick of its own, the task would be met twice. */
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
 * One tick redraws one row. It takes plain values and not the task: the list that is fetched after
 * a tick has another order, and the cache then makes a new object of every task that has shifted.
 */
export const TaskLine = memo(function TaskLine(line: Props) {
  const { id, done, ownerName, noteStop, onTick, onOpen } = line;
  // The box answers in the frame of the touch; a long list takes a few more to be sorted anew.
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

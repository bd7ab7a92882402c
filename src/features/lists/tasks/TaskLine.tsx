import { memo } from 'react';
import { StarBadge } from '@/ui/rewards/StarBadge';
import { TaskRow } from '@/ui/tasks/TaskRow';

type Props = {
  id: string;
  title: string;
  caption: string;
  isLate: boolean;
  done: boolean;
  isLocked: boolean;
  stars: number | null;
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
  const { id, done, stars, ownerName, onTick, onOpen } = line;
  return (
    <TaskRow
      title={line.title}
      meta={line.caption}
      metaDanger={line.isLate}
      done={done}
      trailing={stars !== null && <StarBadge count={stars} />}
      people={ownerName === undefined ? undefined : [{ name: ownerName, color: line.ownerColor }]}
      toggleDisabled={line.isLocked}
      onToggle={() => onTick(id, !done)}
      onPress={() => onOpen(id)}
    />
  );
});

/*
 * Shows the tasks as grouped rows, with a row to add one above them and a sheet for the opened
 * one. TasksView waits for the data; Tasks remembers only the id of the open task and looks the
 * task up in the current list; TaskGroups turns the list into rows and handles ticks. Rows are
 * built from held copies of the list, so that a tick doesn't move them at once, while the check
 * boxes follow the latest data. A tick therefore holds the list first, then moves the screen
 * reader's stop, and only then is sent.
 */
import { useState } from 'react';
import type { CalendarEntry } from '@/contracts/calendar';
import { awaitsCheck } from '@/contracts/rules/awaitsCheck';
import { RESTS_TODAY } from '@/contracts/rules/isResting';
import { isRestingFor, tickAsksForCheck, tickLockedFor } from '@/data/records/taskRules';
import { useTasks } from '@/data/records/tasks';
import { useSession } from '@/data/session/SessionProvider';
import { memberColorByKey, memberPalette } from '@/design';
import { requestComposer } from '@/ui/capture';
import { PageRows } from '@/ui/lists/PageRows';
import { useReadsOn } from '@/ui/lists/ScrollPage';
import { holdStill, useHeldStill } from '@/ui/lists/useHeldStill';
import { useNextRow } from '@/ui/lists/useNextRow';
import { say } from '@/ui/spoken/say';
import { useScreenReader } from '@/ui/spoken/useScreenReader';
import { AwaitedList } from '@/ui/states/AwaitedList';
import { EmptyState } from '@/ui/states/EmptyState';
import { TICKED, UNTICKED } from '@/ui/tasks/Tick';
import { useStableCallback } from '@/ui/useStableCallback';
import { AddRow } from '../AddRow';
import type { SectionProps } from '../ListsSection';
import { AllDone, CompletedHeader, GroupHeader, TickError } from './groupLines';
import { TaskSheet } from './sheet/TaskSheet';
import { TaskLine } from './TaskLine';
import { taskOwnerId } from './taskChanges';
import { REPORTED, type TasksRow, taskCaption, taskRows } from './taskRows';
import { useTaskTicks } from './useTaskTicks';

export function TasksView(section: SectionProps) {
  const query = useTasks();
  if (!query.data) return <AwaitedList query={query} rows={4} />;
  return <Tasks tasks={query.data} {...section} />;
}

function Tasks({ tasks, members, now, timeZone }: SectionProps & { tasks: CalendarEntry[] }) {
  const [openId, open] = useState<string | null>(null);
  // Looked up on each render, so the sheet shows the latest version of the task and not the one
  // that was tapped.
  const openTask = tasks.find(({ id }) => id === openId) ?? null;
  // Deleted or hidden by somebody else. If the task returns, its sheet must not.
  if (openId !== null && !openTask) open(null);

  // A slow deletion may call this when another task is already open.
  const close = () => open((id) => (id === openId ? null : id));

  return (
    <>
      <AddRow label="Новая задача" onPress={() => requestComposer({ kind: 'task' })} />
      {tasks.length === 0 && <EmptyState title="Задач нет" hint="Добавь задачу кнопкой выше" />}
      <TaskGroups tasks={tasks} members={members} now={now} timeZone={timeZone} onOpen={open} />
      <TaskSheet task={openTask} members={members} now={now} timeZone={timeZone} onClose={close} />
    </>
  );
}

/**
 * Narrows the union to task rows, which lets renderTask read `card` and `task` without checking
 * the kind again.
 */
type ListedTask = Extract<TasksRow, { kind: 'task' }>;

type GroupsProps = SectionProps & {
  tasks: CalendarEntry[];
  onOpen: (id: string) => void;
};

function TaskGroups({ tasks, members, now, timeZone, onOpen }: GroupsProps) {
  const { member: viewer } = useSession();
  const hasScreenReader = useScreenReader();
  const ticks = useTaskTicks();
  const settled = useHeldStill(tasks);
  const placed = useHeldStill(tasks, useReadsOn());
  // Kept here and not in the header, because taskRows needs it as well to build the rows.
  const [showsCompleted, showCompleted] = useState(false);
  const rows = taskRows(settled, {
    latest: tasks,
    placed,
    now,
    timeZone,
    showsCompleted,
    error: ticks.error,
  });
  // Rows hold tasks from a held list, which may be older than `tasks`. A task that has since been
  // deleted is no longer found, and its row's own copy is used.
  const latestOf = (task: CalendarEntry) => tasks.find(({ id }) => id === task.id) ?? task;
  const { noteStop, goOnFrom, noteOpened } = useNextRow();
  /** The task's row, and all rows that are done, or not done, like it. */
  const around = (id: string, isDone: boolean) => {
    const listed = rows.filter((row) => row.kind === 'task');
    // Whether a row is done is judged by the latest data and not by the group it stands in: a task
    // that was just ticked counts as done, though its row hasn't moved yet.
    const alike = listed.filter(({ task }) => (latestOf(task).completedAt !== null) === isDone);
    const row = listed.find(({ task }) => task.id === id);
    // A task without a row, such as a completed one while that group is folded, gives an empty key
    // and no task.
    return { key: row?.key ?? '', task: row?.task, alike: alike.map(({ key }) => key) };
  };
  // TaskLine is memoized, so a new function on each render would make every row render again.
  const tick = useStableCallback((id: string, done: boolean) => {
    // Asks for the rows in the state that this task is leaving. Ticking an open task passes done =
    // true, so `!done` collects the open rows, and the next stop is another open task.
    const { key, task, alike } = around(id, !done);
    holdStill();
    // A task that waits for an adult stays where it is, and isn't ticked yet.
    if (done && task && tickAsksForCheck(task, viewer?.role)) say(REPORTED);
    else goOnFrom(key, alike, `${task?.title}, ${done ? TICKED : UNTICKED}`);
    ticks.tick(id, done);
  });
  const open = useStableCallback((id: string) => {
    // A task that is no longer in the list counts as open here.
    const isDone = tasks.some((task) => task.id === id && task.completedAt !== null);
    const { key, alike } = around(id, isDone);
    noteOpened(key, alike);
    onOpen(id);
  });

  const renderTask = ({ key, card, task: row }: ListedTask, isLeaving: boolean) => {
    const latest = latestOf(row);
    // A row shows the tick that removes it, and keeps its texts while it fades out.
    const isTicked = latest.completedAt !== row.completedAt;
    // The box and the texts may come from different versions. If the row has completedAt null and
    // the latest task has a time, `done` is already true, while the title, caption and stars are
    // still the row's.
    const task = isLeaving || isTicked ? row : latest;
    // Without an owner, ownerName is undefined and TaskLine shows no person, so the fallback
    // colour key 0 isn't seen.
    const owner = members.get(taskOwnerId(task) ?? '');
    const isResting = isRestingFor(viewer, task, now, timeZone);
    return (
      <TaskLine
        id={task.id}
        title={task.title}
        caption={isResting ? RESTS_TODAY : taskCaption(task, now, timeZone)}
        isLate={card === 'overdue' && !awaitsCheck(task)}
        done={latest.completedAt !== null}
        isLocked={tickLockedFor(viewer, task, now, timeZone)}
        asksForCheck={tickAsksForCheck(task, viewer?.role)}
        stars={task.rewardStars ?? null}
        isOneStop={hasScreenReader}
        row={key}
        noteStop={noteStop}
        ownerName={owner?.displayName}
        ownerColor={memberColorByKey(memberPalette, owner?.colorKey ?? 0)}
        onTick={tick}
        onOpen={open}
      />
    );
  };

  const renderRow = (row: TasksRow, isLeaving: boolean) => {
    // There is no default case, so a new kind of row needs its own case here. Only task rows care
    // whether they are leaving.
    switch (row.kind) {
      case 'task':
        return renderTask(row, isLeaving);
      case 'header':
        return <GroupHeader label={row.label} counter={row.counter} isDanger={row.isDanger} />;
      case 'allDone':
        return <AllDone />;
      case 'error':
        return <TickError message={row.message} />;
      case 'completed':
        return (
          <CompletedHeader
            count={row.count}
            isExpanded={showsCompleted}
            onPress={() => showCompleted(!showsCompleted)}
          />
        );
    }
  };

  return <PageRows rows={rows} renderRow={renderRow} />;
}

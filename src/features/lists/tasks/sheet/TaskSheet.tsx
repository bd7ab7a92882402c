/*
 * Shows one task in a sheet whose edits go to the service as they are made, except for the title
 * and the note, which are held while being typed. The outer component picks the task to draw, and
 * the body joins two hooks: useTaskCommands owns the requests and their error, and useTaskTexts
 * owns the typed text and sends it through the same `send`. Taps become patches from taskChanges,
 * and a null patch sends nothing. Order matters when the task goes away: deleting drops the typed
 * text before closing, while moving to purchases saves it first.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { CalendarEntry } from '@/contracts/calendar';
import type { ReminderValue } from '@/contracts/reminders';
import { awaitsCheck } from '@/contracts/rules/awaitsCheck';
import { RESTS_TODAY } from '@/contracts/rules/isResting';
import { endsRepeat, isRestingFor, taskLockedFor, tickLockedFor } from '@/data/records/taskRules';
import { useSession } from '@/data/session/SessionProvider';
import { spacing } from '@/design';
import { isSameList } from '@/time/isSameList';
import { remindersHere } from '@/time/recordForm/remindersHere';
import { pickedReminders } from '@/time/recordForm/timelyReminders';
import { type Due, TASK_DONE, taskAddedCaption, taskDueTime } from '@/time/taskLabels';
import { TextLink } from '@/ui/primitives/TextLink';
import { DetailsField } from '@/ui/recordForm';
import { recordRoute } from '@/ui/screen/cardRoutes';
import { ArmedTrash, SheetCaption, VisibilityChip } from '@/ui/sheet/kit';
import { Sheet } from '@/ui/sheet/Sheet';
import { useSheetBody } from '@/ui/sheet/useSheetBody';
import { sayOnArrival } from '@/ui/spoken/sayOnArrival';
import type { SectionProps } from '../../ListsSection';
import { peopleChange, quickActionsOf, tomorrowStartsAt, withReminders } from '../taskChanges';
import { DoneBanner } from './DoneBanner';
import { QuickActions } from './QuickActions';
import { TaskFields } from './TaskFields';
import { TaskHeader } from './TaskHeader';
import { useTaskCommands } from './useTaskCommands';
import { useTaskTexts } from './useTaskTexts';

type Props = SectionProps & { task: CalendarEntry | null; onClose: () => void };

/**
 * Nothing is drawn without a shown task. A different key mounts a new body, so `isMoving` and
 * `fitted` can't pass from one task to the next.
 */
export function TaskSheet({ task, ...host }: Props) {
  const { shown, key, visible } = useSheetBody(task);
  return shown && <TaskSheetBody key={key} task={shown} visible={visible} {...host} />;
}

type BodyProps = Props & { task: CalendarEntry; visible: boolean };

function TaskSheetBody({ task, visible, members, now, timeZone, onClose }: BodyProps) {
  const { member: viewer } = useSession();
  const { send, isUpdating, error, ...commands } = useTaskCommands(task, visible);
  const texts = useTaskTexts(task, visible, send);
  // Covers the saving of the texts too, which comes before the move request and so before
  // `commands.isBusy` is set.
  const [isMoving, setMoving] = useState(false);
  /** Reminders that were too late for the day chosen here return with a later day. */
  const [fitted, setFitted] = useState<{ from: ReminderValue[]; to: ReminderValue[] }>();

  const done = task.completedAt !== null;
  const isDated = task.startsAt !== null;
  // A locked task loses the trash, the quick actions and the fields. Its details remain only while
  // it has a day and isn't done, and then just for the reminders.
  const isReadOnly = taskLockedFor(viewer, task.authorId);
  const isBusy = commands.isBusy || isMoving;
  const authorName = members.get(task.authorId ?? '')?.displayName ?? null;
  const added = taskAddedCaption(task, authorName, now, timeZone);

  // Resolves to whether the record is gone. After a failure the sheet stays open with its typed
  // text.
  const remove = async () => {
    const isGone = await commands.remove();
    if (isGone) {
      // Must come before closing: useTaskTexts saves on leaving, so a draft left here would be
      // sent for a record that no longer exists.
      texts.drop();
      onClose();
    }
    return isGone;
  };
  // The service makes the purchase from the title and the note that it has.
  const moveToPurchases = async () => {
    setMoving(true);
    // The move starts only if both texts are saved. If either step fails, the sheet stays open and
    // its buttons work again.
    if ((await texts.save()) && (await commands.moveToPurchases())) {
      // Whatever was typed since can't be saved any more, and closing the sheet says so.
      onClose();
      sayOnArrival('Теперь в покупках', true);
    } else setMoving(false);
  };
  // Moves the task to another day and refits its reminders. Say it has [1440] and is moved to this
  // evening, where only [60] can fire: `fitted` becomes from [1440] to [60]. When it is then moved
  // to next week, its list still equals `to`, so the wish is [1440] again and the day-before
  // reminder returns.
  const setDue = (due: Due | null) => {
    const { reminderOffsetsMin: current } = task;
    // If the list no longer equals `fitted.to`, somebody has picked other reminders since, and
    // those count as the wish.
    const wished = fitted && isSameList(fitted.to, current) ? fitted.from : current;
    const patch =
      due && withReminders(due, task, wished, timeZone, { now: new Date(), me: viewer });
    // Remembered before the answer is known. If the request fails, the task still has its old
    // list, which differs from `to`, so the next call starts from that list.
    if (patch?.reminderOffsetsMin) setFitted({ from: wished, to: patch.reminderOffsetsMin });
    return send(patch);
  };
  const openCard = () => {
    onClose();
    router.push(recordRoute(task.id));
  };

  return (
    <Sheet
      visible={visible}
      title="Задача"
      onClose={onClose}
      header={
        <TaskHeader
          title={texts.title.text}
          done={done}
          isReadOnly={isReadOnly}
          isTickLocked={tickLockedFor(viewer, task, now, timeZone)}
          onDone={commands.setDone}
          onType={texts.title.type}
          onTyped={texts.commitTitle}
        />
      }
      action={
        !isReadOnly && (
          <ArmedTrash
            label="задачу"
            endsRepeat={endsRepeat(task, now, timeZone)}
            tone="surface"
            disabled={isBusy}
            onConfirm={remove}
          />
        )
      }
      footer={error ? <SheetCaption danger>{error}</SheetCaption> : null}
    >
      {done && <DoneBanner text={TASK_DONE[task.visibility]} />}
      {awaitsCheck(task) && <DoneBanner isNews text="Сделано — ждёт проверки взрослого" />}
      {isRestingFor(viewer, task, now, timeZone) && <DoneBanner isNews text={RESTS_TODAY} />}
      {!isReadOnly && (
        <>
          <QuickActions
            task={task}
            offered={quickActionsOf(
              { ...task, description: texts.note.text },
              members,
              now,
              timeZone,
            )}
            isUpdating={isUpdating}
            isBusy={isBusy}
            onTomorrow={() => setDue(tomorrowStartsAt(task, now, timeZone))}
            onHandOff={(memberId) => send(peopleChange(task, [memberId], viewer, members))}
            onPurchases={moveToPurchases}
          />
          <TaskFields
            task={task}
            members={members}
            now={now}
            timeZone={timeZone}
            visible={visible}
            send={send}
            isUpdating={isUpdating}
            onDue={setDue}
          />
        </>
      )}
      {(!isReadOnly || (isDated && !done)) && (
        <DetailsField
          isTask
          location=""
          note={texts.note.text}
          reminders={remindersHere(task, timeZone)}
          remindersInherited={false}
          remindersOnly={isReadOnly}
          time={taskDueTime(task, timeZone)}
          dated={isDated}
          startsAt={task.startsAt === null ? null : new Date(task.startsAt)}
          onLocation={() => {}}
          onNote={texts.note.type}
          onReminders={(picked, cause) => {
            // Opening a task changes nothing: reminders are fitted only to a day chosen here.
            if (cause !== 'picked') return;
            // The clock is read at the tap, not taken from the `now` of the last render, since
            // minutes decide which reminders can still fire.
            const planning = { now: new Date(), me: viewer, here: timeZone };
            // `fitted` needs no reset here: once the picked list is saved and differs from
            // `fitted.to`, setDue ignores the old wish.
            void send({ reminderOffsetsMin: pickedReminders(picked, task, planning) });
          }}
        />
      )}
      <View style={styles.footer}>
        {task.visibility === 'PRIVATE' && <VisibilityChip onlyMine tone="surface" />}
        <TextLink
          title="Открыть запись"
          accessibilityRole="link"
          accessibilityLabel="Открыть запись задачи"
          hitSlop={8}
          onPress={openCard}
        />
      </View>
      {!error && (
        <SheetCaption>{isReadOnly ? added : `Изменения сохраняются сразу · ${added}`}</SheetCaption>
      )}
    </Sheet>
  );
}

const styles = StyleSheet.create({
  footer: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: spacing.md },
});

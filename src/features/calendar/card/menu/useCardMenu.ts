/*
 * Holds the state of the card's menu and carries out the action that is picked. The choices from
 * `menuChoices` become actions whose `onPress` looks up a handler by name. Cancelling, stopping a
 * repeat and deleting go through `run`, which they share together with `busy` and `error`; sharing
 * goes past it. The confirming question is merely passed on with the action, so whoever renders it
 * must ask before calling `onPress`.
 */
import { useState } from 'react';
import type { CalendarEntryDetail, CancelEventRequest } from '@/contracts/calendar';
import { trackUsage } from '@/data/analytics/usage';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { useCancelEvent, useDeleteRecord, useUpdateEvent } from '@/data/records/calendar';
import { showActionToast } from '@/data/stores/actionToast';
import { shareText as handOver } from '@/ui/members/invite/share';
import { useInFront } from '@/ui/screen/useInFront';
import { sayOnArrival } from '@/ui/spoken/sayOnArrival';
import { useAttempt } from '@/ui/useAttempt';
import { BADGE_LABELS, shareText } from '../cardWording';
import { leaveCard } from '../leaveCard';
import type { MenuAction } from './MenuSheet';
import { cancelNote, type MenuActionName, menuChoices } from './menuRules';

type Options = {
  entry: CalendarEntryDetail;
  isWhole: boolean;
  isLocked: boolean;
  now: Date;
  timeZone: string;
};

export function useCardMenu({ entry, isWhole, isLocked, now, timeZone }: Options) {
  const { mutateAsync: cancelEvent } = useCancelEvent(entry.id);
  const { mutateAsync: deleteRecord } = useDeleteRecord();
  const { mutateAsync: update } = useUpdateEvent(entry.id);
  const { run, busy, error, clearError } = useAttempt(CHECK_CONNECTION);
  const isInFront = useInFront();
  const [isOpen, setOpen] = useState(false);
  const [note, setNote] = useState<string | null>(null);

  // A null outcome sets no note and leaves an earlier one as it is.
  const finish = (outcome: string | null) => {
    setOpen(false);
    if (outcome) setNote(outcome);
    // The new badge is only visible, so its text is announced.
    else sayOnArrival(BADGE_LABELS.cancelled);
  };

  const cancel = (scope: CancelEventRequest['scope']) =>
    run(async () => {
      // If this rejects, `finish` isn't reached and the menu stays open.
      const { seriesCancelledCount } = await cancelEvent(scope);
      finish(cancelNote(scope, seriesCancelledCount));
    });

  // The `Record` type makes the compiler demand a handler for each new action name.
  const handlers: Record<MenuActionName, () => unknown> = {
    // The menu closes before the text is handed over. The `share` called below is the function at
    // the end of the module, not this property.
    share: () => {
      setOpen(false);
      trackUsage('record_shared', { kind: 'event' });
      void share(shareText(entry, now, timeZone));
    },
    cancelOne: () => cancel('one'),
    cancelSeries: () => cancel('series'),
    // With no scope, `cancelNote` has just the count to go by: 3 gives a note about three later
    // repeats, 0 or undefined gives the spoken badge.
    cancel: () => cancel(undefined),
    stopRepeat: () =>
      run(
        () => update({ repeat: null }),
        () => finish('Повтор остановлен — это задание осталось'),
      ),
    // A late answer must not close a screen that was opened in the meantime.
    delete: () =>
      run(
        () => deleteRecord(entry.id),
        () => {
          // The deletion is announced wherever the user is by now. The ref is read after the
          // answer, not at the tap, so it tells which screen is in front at this moment.
          sayOnArrival('Удалено', true);
          if (isInFront.current) leaveCard();
        },
      ),
  };

  const actions = menuChoices(entry, { isLocked, now, timeZone }).map(
    ({ name, ...texts }): MenuAction => ({
      ...texts,
      // The question names the purchases that are deleted, too, and a record from a list has none.
      isWaiting: name === 'delete' && !isWhole,
      onPress: () => {
        // An earlier error must not look like this action's, nor hide its note.
        if (name !== 'share') clearError();
        handlers[name]();
      },
    }),
  );

  return {
    isOpen,
    open: () => setOpen(true),
    close: () => setOpen(false),
    actions,
    note,
    busy,
    error,
  };
}

/**
 * Results other than these two show no toast.
 */
async function share(text: string) {
  const result = await handOver(text);
  if (result === 'copied') showActionToast({ text: 'Скопировано — вставь в сообщение' });
  if (result === 'failed') showActionToast({ text: 'Не получилось поделиться' });
}

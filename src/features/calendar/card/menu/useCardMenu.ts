import { useState } from 'react';
import type { CalendarEntryDetail, CancelEventRequest } from '@/contracts/calendar';
import { trackUsage } from '@/data/analytics/usage';
import { useCancelEvent, useDeleteEvent, useUpdateEvent } from '@/data/records/calendar';
import { firstCommandError } from '@/data/records/purchases';
import { showActionToast } from '@/data/stores/actionToast';
import { shareText as handOver } from '@/ui/members/invite/share';
import { shareText } from '../cardWording';
import { leaveCard } from '../leaveCard';
import type { MenuAction } from './MenuSheet';
import { cancelNote, type MenuDeed, menuChoices } from './menuRules';

type Options = {
  entry: CalendarEntryDetail;
  isWhole: boolean;
  isLocked: boolean;
  now: Date;
  timeZone: string;
};

export function useCardMenu({ entry, isWhole, isLocked, now, timeZone }: Options) {
  const cancelling = useCancelEvent(entry.id);
  const deleting = useDeleteEvent(entry.id);
  const updating = useUpdateEvent(entry.id);
  const changes = [cancelling, deleting, updating];
  const [isOpen, setOpen] = useState(false);
  const [note, setNote] = useState<string | null>(null);

  const finish = (outcome: string | null) => {
    setOpen(false);
    if (outcome) setNote(outcome);
  };

  const cancel = (scope: CancelEventRequest['scope']) =>
    cancelling.mutate(scope, {
      onSuccess: ({ seriesCancelledCount }) => finish(cancelNote(scope, seriesCancelledCount)),
    });

  const deeds: Record<MenuDeed, () => void> = {
    share: () => {
      setOpen(false);
      trackUsage('record_shared', { kind: 'event' });
      void share(shareText(entry, now, timeZone));
    },
    cancelOne: () => cancel('one'),
    cancelSeries: () => cancel('series'),
    cancel: () => cancel(undefined),
    stopRepeat: () =>
      updating.mutate(
        { repeat: null },
        { onSuccess: () => finish('Повтор остановлен — это задание осталось') },
      ),
    delete: () => deleting.mutate(undefined, { onSuccess: leaveCard }),
  };

  const actions = menuChoices(entry, isLocked).map(
    ({ deed, ...texts }): MenuAction => ({
      ...texts,
      // Its question names the purchases that go along, and a list doesn't know them.
      isWaiting: deed === 'delete' && !isWhole,
      onPress: () => {
        // An earlier failure must not pass for this one's, or hide its note.
        if (deed !== 'share') for (const change of changes) change.reset();
        deeds[deed]();
      },
    }),
  );

  return {
    isOpen,
    open: () => setOpen(true),
    close: () => setOpen(false),
    actions,
    note,
    busy: changes.some(({ isPending }) => isPending),
    error: firstCommandError(...changes.map(({ error }) => error)),
  };
}

async function share(text: string) {
  const result = await handOver(text);
  if (result === 'copied') showActionToast({ text: 'Скопировано — вставь в сообщение' });
  if (result === 'failed') showActionToast({ text: 'Не получилось поделиться' });
}

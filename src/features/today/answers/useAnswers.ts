/*
 * Maps each answer a member gives to one effect: a route, a read mark in the hints, a server
 * request or a callback of the screen. The hook returns a single async handler that switches on
 * the target's kind. Kinds without a case of their own go to the shared family answer. State such
 * as dismissed bubbles and open dialogs stays with the caller and is reached only through the
 * callbacks passed in.
 */
import { router } from 'expo-router';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { forgetFiledPhrase } from '@/data/firstPhrase/given';
import { useMarkNewsRead } from '@/data/hints/newsReading';
import { snoozeTip } from '@/data/hints/rules';
import { useMarkJoinedSeen } from '@/data/hints/server';
import { updateHints } from '@/data/hints/store';
import { useRequestPrize } from '@/data/records/rewards';
import { useFamilyAnswer } from '@/ui/answers/useFamilyAnswer';
import { requestVoiceCapture } from '@/ui/capture';
import { memberRoute, recordRoute } from '@/ui/screen/cardRoutes';
import { useAttempt } from '@/ui/useAttempt';
import type { ReminderInbox } from '../inbox/useReminderInbox';
import type { Answering } from '../speech/bubble';

type Options = {
  inbox: Pick<ReminderInbox, 'reminders' | 'pendingId' | 'act'>;
  dismiss: (key: string) => void;
  openTelegram: () => void;
  /** Asks for confirmation before the member leaves the family. */
  askLeaving: (leave: () => void) => void;
};

/** Carries out the member's answers to Тамиро. */
export function useAnswers({ inbox, dismiss, openTelegram, askLeaving }: Options): Answering {
  const { answer: answerFamily } = useFamilyAnswer();
  const { mutateAsync: wish } = useRequestPrize();
  const wishing = useAttempt(CHECK_CONNECTION, { visible: false });
  const markNewsRead = useMarkNewsRead();
  const markJoinedSeen = useMarkJoinedSeen();

  return async (target) => {
    switch (target.kind) {
      case 'event': {
        // The edit flag is appended as the first query parameter, so the route from recordRoute
        // must not carry a query already.
        const card = recordRoute(target.id);
        return router.push(target.edit ? `${card}?edit=1` : card);
      }
      case 'voice':
        // The chat is the fallback for when the voice request returns false.
        if (!requestVoiceCapture()) router.push('/chat');
        return;
      case 'telegram':
        return openTelegram();
      case 'family':
        return router.navigate('/family');
      case 'news':
        // Marked in both cases, with the flag telling an opened item from a merely acknowledged
        // one.
        markNewsRead({ id: target.id, opened: target.open });
        if (target.open) router.push('/chat');
        return;
      case 'joined':
        markJoinedSeen(target.id);
        if (target.open) router.push(memberRoute(target.memberId));
        return;
      case 'tip-snooze':
        return updateHints((record) => snoozeTip(record, target.tip, Date.now()));
      case 'first-phrase':
        forgetFiledPhrase();
        if (target.open) router.push('/chat');
        return;
      case 'dismiss':
        return dismiss(target.key);
      case 'reminder': {
        const reminder = inbox.reminders.find(({ id }) => id === target.id);
        // A reminder that has left the inbox, or whose action is still pending, is ignored, so a
        // second tap doesn't repeat the action.
        if (reminder && inbox.pendingId !== target.id) await inbox.act(reminder, target.action);
        return;
      }
      case 'prize-ask':
        await wishing.run(() => wish(target.prizeId));
        return;
      case 'member-change':
        // Only accepting a change that makes the member leave is held back for confirmation.
        // Refusing it, or accepting one with leaves false, is sent at once.
        if (target.accept && target.leaves) return askLeaving(() => answerFamily(target));
        return answerFamily(target);
      default:
        return answerFamily(target);
    }
  };
}

/*
 * Shows what became of a sent message, picking one state on each render: queued, waiting, late,
 * ready or added. The reply is read from the chat history, and the confirm button answers its
 * delivery directly from the toast. `ToastShell` does the timing: it gets a `life` with a name and
 * a length, and calls `onDismiss` when the time is up. The order of the checks below decides which
 * state wins.
 */
import { router } from 'expo-router';
import { useEffect, useState } from 'react';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { useChatDeliveryAction } from '@/data/chat/deliveries';
import { useChatHistory } from '@/data/chat/history';
import { flattenChatPages } from '@/data/chat/pages';
import { isQueuedMessageId } from '@/data/offline/queuedResult';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { useNow } from '@/time/useNow';
import { haptics } from '@/ui/primitives/haptics';
import { readFromOpener } from '@/ui/spoken/opener';
import { say } from '@/ui/spoken/say';
import { useAttempt } from '@/ui/useAttempt';
import { AddedToast, LateToast, QueuedToast, ReadyToast, WaitingToast } from './states';
import { ToastShell } from './ToastShell';
import { captureToast } from './toastView';

const LATE_AFTER_MS = 30_000;
const TO_READ_MS = 7000;
/**
 * Longer than the time to read, since the author also has to choose a button.
 */
const TO_DECIDE_MS = 12_000;
const ADDED_MS = 1400;

type Props = { messageId: string; onDismiss: () => void };

/** Follows a message until Тамиро's first reply, so that its author can stay on their tab. */
export function CaptureToast({ messageId, onDismiss }: Props) {
  const { data: history } = useChatHistory(true, true);
  const now = useNow();
  const view = captureToast(flattenChatPages(history?.pages ?? []), messageId, now, useZoneHere());
  // Set once and never cleared, but it matters only while there is no reply: a view that arrives
  // later replaces the late state.
  const [isLate, setLate] = useState(false);
  const { run, busy } = useAttempt(CHECK_CONNECTION);
  const { mutateAsync: answer, data: reply } = useChatDeliveryAction(({ result }) => {
    if (result === 'confirmed') haptics.success();
  });

  // Starts with the mount and runs once; the cleanup keeps it from firing after the toast is gone.
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), LATE_AFTER_MS);
    return () => clearTimeout(timer);
  }, []);

  // Closes the toast first, so that it doesn't cover the chat it leads to.
  const openChat = () => {
    onDismiss();
    router.navigate('/chat');
  };

  const confirm = (deliveryId: string, news: string) =>
    run(() =>
      answer(
        { deliveryId, request: { action: 'confirm' } },
        // Called only while this toast is mounted: a late response must not close a newer one.
        {
          onSuccess: ({ result }) => {
            // Any other result means that the tap didn't settle the matter, so the author is taken
            // to the chat.
            if (result !== 'confirmed') return openChat();
            say(news);
            readFromOpener();
          },
        },
      ),
    );

  // All states share one shell, which stays mounted and animates its size.
  if (isQueuedMessageId(messageId)) {
    return (
      <ToastShell life={{ of: 'queued', ms: TO_READ_MS }} onDismiss={onDismiss}>
        <QueuedToast onOpen={openChat} />
      </ToastShell>
    );
  }
  if (!view) {
    // A null life sets no timer, so waiting has no end of its own. After 30 seconds the late state
    // begins, and it closes the toast once its own time has passed.
    return (
      <ToastShell life={isLate ? { of: 'late', ms: TO_READ_MS } : null} onDismiss={onDismiss}>
        {isLate ? <LateToast onOpen={openChat} /> : <WaitingToast />}
      </ToastShell>
    );
  }
  // Has to come before the ready state: the view still exists after confirming, and the buttons
  // would otherwise stay.
  if (reply?.result === 'confirmed') {
    return (
      <ToastShell life={{ of: 'added', ms: ADDED_MS, isSilent: true }} onDismiss={onDismiss}>
        <AddedToast view={view} />
      </ToastShell>
    );
  }
  const asks = view.tone !== 'info';
  // Named after the delivery, so a different reply starts with its full time. `asks` keeps the
  // toast open for screen reader users.
  const life = { of: view.deliveryId, ms: asks ? TO_DECIDE_MS : TO_READ_MS, asks };
  return (
    <ToastShell life={life} onDismiss={onDismiss}>
      <ReadyToast
        key={view.deliveryId}
        view={view}
        isAdding={busy}
        onConfirm={() => confirm(view.deliveryId, view.addedText)}
        onOpen={openChat}
        onClose={() => {
          onDismiss();
          readFromOpener();
        }}
      />
    </ToastShell>
  );
}

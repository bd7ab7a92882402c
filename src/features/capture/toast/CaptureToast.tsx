import { router } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { useChatDeliveryAction } from '@/data/chat/deliveries';
import { useChatHistory } from '@/data/chat/history';
import { flattenChatPages } from '@/data/chat/pages';
import { isQueuedMessageId } from '@/data/offline/queuedResult';
import { useNow } from '@/time/useNow';
import { haptics } from '@/ui/primitives/haptics';
import { AddedToast, LateToast, QueuedToast, ReadyToast, WaitingToast } from './states';
import { ToastShell } from './ToastShell';
import { captureToast } from './toastView';

const LATE_AFTER_MS = 30_000;
const TO_READ_MS = 7000;
const TO_DECIDE_MS = 12_000;
const ADDED_MS = 1400;

type Props = { messageId: string; onDismiss: () => void };

/** Follows a message to Тамиро's first reply, so that its sender can stay on their tab. */
export function CaptureToast({ messageId, onDismiss }: Props) {
  const { data: history } = useChatHistory(true, true);
  const now = useNow();
  const view = captureToast(flattenChatPages(history?.pages ?? []), messageId, now);
  const [isLate, setLate] = useState(false);
  // A second tap comes sooner than the drawing that disables the button.
  const isConfirming = useRef(false);
  const action = useChatDeliveryAction(({ result }) => {
    if (result === 'confirmed') haptics.success();
  });

  useEffect(() => {
    const timer = setTimeout(() => setLate(true), LATE_AFTER_MS);
    return () => clearTimeout(timer);
  }, []);

  const openChat = () => {
    onDismiss();
    router.navigate('/chat');
  };

  const confirm = (deliveryId: string) => {
    if (isConfirming.current) return;
    isConfirming.current = true;
    action.mutate(
      { deliveryId, request: { action: 'confirm' } },
      // Heard only while this toast is there: a late answer must not take a newer one away.
      {
        onSuccess: ({ result }) => {
          if (result !== 'confirmed') openChat();
        },
        onError: () => {
          isConfirming.current = false;
        },
      },
    );
  };

  // Every state stands in the same shell, which stays and changes its size.
  if (isQueuedMessageId(messageId)) {
    return (
      <ToastShell life={{ of: 'queued', ms: TO_READ_MS }} onDismiss={onDismiss}>
        <QueuedToast onOpen={openChat} />
      </ToastShell>
    );
  }
  if (!view) {
    return (
      <ToastShell life={isLate ? { of: 'late', ms: TO_READ_MS } : null} onDismiss={onDismiss}>
        {isLate ? <LateToast onOpen={openChat} /> : <WaitingToast />}
      </ToastShell>
    );
  }
  if (action.data?.result === 'confirmed') {
    return (
      <ToastShell life={{ of: 'added', ms: ADDED_MS, isSilent: true }} onDismiss={onDismiss}>
        <AddedToast view={view} />
      </ToastShell>
    );
  }
  const life = { of: view.deliveryId, ms: view.tone === 'info' ? TO_READ_MS : TO_DECIDE_MS };
  return (
    <ToastShell life={life} onDismiss={onDismiss}>
      <ReadyToast
        key={view.deliveryId}
        view={view}
        isAdding={action.isPending}
        onConfirm={() => confirm(view.deliveryId)}
        onOpen={openChat}
        onClose={onDismiss}
      />
    </ToastShell>
  );
}

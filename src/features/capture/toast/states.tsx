/*
 * Draws the contents of the capture toast, one component for each state that `CaptureToast` can
 * pick. They sit inside the shared shell, so they bring no card, timer or dismissal of their own
 * and pass presses up through callbacks. Queued and late share one layout, while ready and added
 * both draw the same view, before and after it is confirmed.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { useConnectivity } from '@/data/offline/connectivity';
import { calmPop, radius, useMotionReduced, useThemeColor } from '@/design';
import { CheckIcon } from '@/design/icons';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useSpokenOnArrival } from '@/ui/spoken/useSpokenOnArrival';
import { TypingDots } from '@/ui/TypingDots';
import { ToastCloseButton, ToastConfirmButton, ToastOpenButton } from './buttons';
import { ToastBody } from './ToastBody';
import type { CaptureToastView } from './toastView';

type Opens = { onOpen: () => void };

/**
 * Gives no animation when motion is reduced. It calls a hook, so it has to run on every render of
 * its component, never behind a condition.
 */
function useFadeIn(delay = 0) {
  return useMotionReduced() ? undefined : FadeIn.delay(delay).duration(220);
}

export function QueuedToast({ onOpen }: Opens) {
  // Offline, the message waits for a connection; otherwise it is held up by an earlier one in the
  // queue.
  const { reach } = useConnectivity();
  return reach === 'offline' ? (
    <Word title="Нет связи" detail="Отправлю, когда появится" onOpen={onOpen} />
  ) : (
    <Word title="В очереди" detail="Отправлю за предыдущим" onOpen={onOpen} />
  );
}

/**
 * One constant for the text on screen and the spoken one, so the two can't drift apart.
 */
const WAITING = 'Тамиро разбирает';

export function WaitingToast() {
  const { label } = useThemeColor();
  return (
    <View style={styles.waiting}>
      <ThemedText variant="heading" {...useSpokenOnArrival(WAITING)}>
        {WAITING}
      </ThemedText>
      <TypingDots color={label} size={5} />
    </View>
  );
}

export function LateToast({ onOpen }: Opens) {
  // Fades in because it takes the place of the waiting state inside a card that is already open.
  return (
    <Animated.View entering={useFadeIn()}>
      <Word title="Ещё разбираю" detail="Ответ появится в чате" onOpen={onOpen} />
    </Animated.View>
  );
}

/** Says where the message is while there is no reply. */
function Word({ title, detail, onOpen }: Opens & { title: string; detail: string }) {
  // Needs a gap of its own: the one in the shell's card separates only direct children, and this
  // is a single child.
  return (
    <View style={styles.word}>
      <ToastBody title={title} detail={detail} />
      <View style={styles.actions}>
        <ToastOpenButton announced="Открыть чат" isFirst onPress={onOpen} />
      </View>
    </View>
  );
}

type ReadyProps = Opens & {
  view: CaptureToastView;
  isAdding: boolean;
  onConfirm: () => void;
  onClose: () => void;
};

export function ReadyToast({ view, isAdding, onConfirm, onOpen, onClose }: ReadyProps) {
  const { title, detail, tone, canConfirm } = view;
  // Tells screen reader users that a button can add the record. Without that button it is false
  // and is filtered out of the spoken text.
  const offer = canConfirm && 'Можно добавить';
  // A fragment leaves the text and the buttons as direct children of the card, which spaces them
  // with its gap. The buttons fade in 60 ms after the text. Without a confirm button, the open
  // button comes first and is aligned with the title.
  return (
    <>
      <Animated.View entering={useFadeIn()}>
        <ToastBody
          title={title}
          detail={detail}
          said={[title, detail, offer].filter(Boolean).join('. ')}
        />
      </Animated.View>
      <Animated.View entering={useFadeIn(60)} style={styles.actions}>
        {canConfirm && <ToastConfirmButton isBusy={isAdding} onPress={onConfirm} />}
        <ToastOpenButton
          title={tone === 'question' ? 'Ответить' : 'Открыть'}
          isFirst={!canConfirm}
          onPress={onOpen}
        />
        <ToastCloseButton onPress={onClose} />
      </Animated.View>
    </>
  );
}

export function AddedToast({ view }: { view: CaptureToastView }) {
  const { accent, accentContrast } = useThemeColor();
  const still = useMotionReduced();
  // Built here but placed by `ToastBody`, in front of the detail. With reduced motion it appears
  // without the pop.
  const badge = (
    <Animated.View
      entering={still ? undefined : calmPop()}
      style={[styles.badge, { backgroundColor: accent }]}
    >
      <CheckIcon size={13} color={accentContrast} />
    </Animated.View>
  );
  // Keeps the title of the ready state and replaces the detail with the text for an added record,
  // so the card still names the same thing.
  return (
    <Animated.View entering={useFadeIn()}>
      {/* Not announced: it was read where the screen reader was moved. */}
      <ToastBody title={view.title} detail={view.addedText} badge={badge} said="" />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  waiting: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  word: { gap: 12 },
  actions: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  badge: {
    width: 18,
    height: 18,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
});

/*
 * Builds a short numbered list of things worth setting up and draws each as a row with a button.
 * The rows are derived on each render from the push subscription and the session's member, so a
 * finished step turns to done without any state of its own. Local state holds just the last push
 * error and whether the Telegram sheet is open.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { markPushPrepromptDismissed } from '@/data/push/preprompt';
import { NATIVE_PERMISSION_DENIED_MESSAGE, pushErrorMessage } from '@/data/push/texts';
import { usePushSubscription } from '@/data/push/usePushSubscription';
import { useSession } from '@/data/session/SessionProvider';
import { TelegramLinkSheet } from '@/ui/members/telegram/TelegramLinkSheet';
import { openSettings } from '@/ui/openSettings';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { settingsRoutes } from '@/ui/settings/settingsRoutes';
import { useSpoken } from '@/ui/spoken/useSpoken';
import { StepRow, type StepRowProps } from './StepRow';

/** Suggests notifications, Telegram and an email address to a new member. */
export function NextSteps() {
  const { member } = useSession();
  // Hooks have to run in the same order on each render, so this one comes before the return for a
  // missing member.
  const push = usePushSubscription(member?.id ?? '');
  const [lastError, setLastError] = useState<string | null>(null);
  // Notifications may have been enabled in the phone's settings since the error.
  const pushError = push.state === 'on' ? null : lastError;
  // A refusal can show in the subscription's state or only in the last attempt's message, so both
  // are checked. The row then opens the settings instead of trying again. Because the message is
  // compared as text, pushErrorMessage has to pass it through unchanged for this to work.
  const isForbidden = push.state === 'denied' || pushError === NATIVE_PERMISSION_DENIED_MESSAGE;
  const [isLinking, setLinking] = useState(false);
  const news = useSpoken(pushError, true);
  if (!member) return null;

  const enablePush = async () => {
    setLastError(null);
    try {
      // The preprompt is marked as dismissed only after this succeeds. A failure jumps to the
      // catch and leaves the mark unset.
      await push.toggle(true);
      markPushPrepromptDismissed();
    } catch (error) {
      setLastError(pushErrorMessage(error, 'Не получилось включить — попробуй ещё раз'));
    }
  };

  // Numbers are left out here and given by position when drawing: where push is unsupported,
  // Telegram becomes number 1.
  const steps: Omit<StepRowProps, 'number'>[] = [];
  if (push.state !== 'unsupported') {
    steps.push({
      title: 'Уведомления',
      sub: isForbidden
        ? NATIVE_PERMISSION_DENIED_MESSAGE
        : (pushError ?? 'Тамиро напомнит тебе — и только тебе'),
      action: isForbidden ? 'Настройки' : 'Включить',
      doneLabel: 'Включены',
      isDone: push.state === 'on',
      isBusy: push.busy || push.state === 'checking',
      onPress: isForbidden ? () => openSettings(push.allowInSettings) : enablePush,
    });
  }
  steps.push({
    title: 'Тамиро в Telegram',
    sub: 'Пересылай сообщения и голосовые боту',
    action: 'Связать',
    doneLabel: 'Связан',
    isDone: member.messengerUserId !== null,
    onPress: () => setLinking(true),
  });
  // This row is there only while the address is missing, so it disappears instead of turning to
  // done.
  if (!member.email) {
    steps.push({
      title: 'Почта для входа',
      sub: 'Вернёт тебя в семью с любого устройства',
      action: 'Добавить',
      doneLabel: 'Есть',
      isDone: false,
      onPress: () => router.push(settingsRoutes.account),
    });
  }

  return (
    <View {...(pushError !== null && news)} style={styles.block}>
      <ThemedText variant="eyebrow" accessibilityRole="header">
        ЧТОБЫ НИЧЕГО НЕ ПРОПУСТИТЬ
      </ThemedText>
      {steps.map((step, index) => (
        <StepRow key={step.title} number={index + 1} {...step} />
      ))}
      <TelegramLinkSheet visible={isLinking} onClose={() => setLinking(false)} />
    </View>
  );
}

const styles = StyleSheet.create({ block: { marginTop: 28, gap: 10 } });

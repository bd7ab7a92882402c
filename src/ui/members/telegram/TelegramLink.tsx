/*
 * Walks a member through linking Telegram: get a code, open the bot with it, come back and see the
 * result. `useLinkCode` requests the code once the panel is open, and its arrival brings up the
 * bot button and the manual command. It also lets `useLinkCheck` begin watching for the app's
 * return to the foreground. A successful check hides the button, the command and the check link,
 * leaves the success card on the screen for a moment, and then calls `onClose`.
 */
import { Linking, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { BOT_USERNAME } from '@/contracts/constants';
import { formatTime } from '@/contracts/rules/formats';
import { deviceTimezone } from '@/contracts/rules/timezone';
import { calmDrop, fontFamily, radius, spacing, useMotionReduced, useThemeColor } from '@/design';
import { Button } from '@/ui/primitives/Button';
import { TextLink } from '@/ui/primitives/TextLink';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { SpokenText } from '@/ui/spoken/SpokenText';
import { typesetSmall } from '@/ui/typeset';
import { heardCode } from '../heardCode';
import { botLink } from '../invite/inviteMessages';
import { CheckResult } from './CheckResult';
import { useLinkCheck } from './useLinkCheck';
import { type LinkCode, useLinkCode } from './useLinkCode';

type Props = {
  isOpen: boolean;
  onClose: () => void;
  /**
   * Called once for each opening. A rejection is turned into the error text shown under the steps.
   */
  issueCode: () => Promise<LinkCode>;
  /**
   * Resolves to true once Telegram is linked and to false while it isn't; a rejection counts as a
   * failed check, not as a missing link.
   */
  onCheck: () => Promise<boolean>;
};

const STEPS = [
  'Открой бота по кнопке ниже и нажми «Подключить» — код уже внутри',
  'Возвращайся сюда — я сам увижу, что всё готово',
];

/**
 * Stays the accessibility label even while the visible title reads «Проверяю…»; `aria-busy` tells
 * the rest.
 */
const CHECK = 'Уже подключено? Проверить';

export function TelegramLink({ isOpen, onClose, issueCode, onCheck }: Props) {
  const { danger } = useThemeColor();
  const drop = useDrop();
  const { link, error } = useLinkCode(isOpen, issueCode);
  // Until a code has arrived there is nothing to follow, so the check link is disabled and
  // returning to the app triggers no check. If the request for a code fails, both stay that way
  // for this opening.
  const hasLink = link !== null;
  // `check` guards itself against overlapping requests, because a silent check on return to the
  // app may already be running when the link is pressed.
  const { result, isChecking, check } = useLinkCheck({ isOpen, hasLink, onCheck, onClose });

  return (
    <>
      <ThemedText variant="subhead">
        {typesetSmall(
          'Пересылай мне сообщения из семейных и школьных чатов — сделаю из них события. Напоминания тоже смогут приходить в Telegram.',
        )}
      </ThemedText>
      <Animated.View entering={drop()} style={styles.steps}>
        {STEPS.map((step, index) => (
          <Step key={step} number={index + 1} text={step} />
        ))}
      </Animated.View>
      {link && result !== 'ok' && (
        <>
          <Animated.View entering={drop(60)}>
            <Button
              title={`Открыть @${BOT_USERNAME}`}
              onPress={() => Linking.openURL(botLink(link.code)).catch(() => {})}
            />
          </Animated.View>
          <ByHand link={link} />
        </>
      )}
      {error && (
        <Animated.View entering={drop()}>
          <SpokenText isAlert variant="body" style={{ color: danger }}>
            {error}
          </SpokenText>
        </Animated.View>
      )}
      <CheckResult result={result} />
      {result !== 'ok' && (
        <TextLink
          title={isChecking ? 'Проверяю…' : CHECK}
          accessibilityLabel={CHECK}
          aria-busy={isChecking}
          disabled={isChecking || !hasLink}
          pressedOpacity={0.7}
          onPress={check}
        />
      )}
    </>
  );
}

/**
 * Returns a function, so that the hook runs once per render while each animated block passes its
 * own delay: the steps use 0 and the bot button 60. With reduced motion it gives undefined, which
 * means no entering animation.
 */
function useDrop() {
  const still = useMotionReduced();
  return (delay = 0) => (still ? undefined : calmDrop(delay).duration(220));
}

/**
 * The number is decoration and is hidden from screen readers, which get only the text of the step.
 */
function Step({ number, text }: { number: number; text: string }) {
  const { ink, labelContrast } = useThemeColor();
  return (
    <View style={styles.step}>
      <View aria-hidden style={[styles.number, { backgroundColor: ink }]}>
        <ThemedText variant="subhead" style={[styles.digit, { color: labelContrast }]}>
          {number}
        </ThemedText>
      </View>
      <ThemedText style={styles.stepText}>{typesetSmall(text)}</ThemedText>
    </View>
  );
}

/** For phones where the link doesn't open Telegram. */
function ByHand({ link }: { link: LinkCode }) {
  const { chipOnGlass } = useThemeColor();
  // Carries the same code as the button's link, so either way leads to the same result. For the
  // code SEMYA2 it reads `/start SEMYA2`. The text is selectable for copying, and the expiry line
  // below appears only if the code came with a time.
  const command = `/start ${link.code}`;
  return (
    <View style={styles.byHand}>
      <ThemedText variant="subhead">
        {typesetSmall('Бот не открылся? Пришли ему команду вручную:')}
      </ThemedText>
      <View style={[styles.command, { backgroundColor: chipOnGlass }]}>
        <ThemedText
          selectable
          variant="bodyMedium"
          {...heardCode('Команда подключения: /start ', link.code, command)}
        >
          {command}
        </ThemedText>
      </View>
      {link.expiresAt && (
        <ThemedText variant="caption">
          Код действует до {formatTime(link.expiresAt, deviceTimezone())}
        </ThemedText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  steps: { gap: 12 },
  step: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  number: {
    width: 28,
    height: 28,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  digit: { fontFamily: fontFamily.textBold },
  stepText: { flex: 1 },
  byHand: { alignItems: 'center', gap: spacing.sm },
  command: { paddingHorizontal: spacing.md, paddingVertical: 10, borderRadius: radius.full },
});

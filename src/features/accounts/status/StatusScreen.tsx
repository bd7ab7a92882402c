/*
 * Lays out a whole page around one value, `tone`. It decides the vibration, the wall of cells, the
 * confetti, the mascot's wave, the badge and the waiting dots, while the texts and the actions
 * come from the caller. The caller can keep the screen mounted and change `tone` from loading to a
 * result: keys make the badge and the title start afresh, and an effect gives the haptic signal.
 */
import { type ReactNode, useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Animated, { ZoomIn } from 'react-native-reanimated';
import { fontFamily, radius, useMotionReduced, useThemeColor } from '@/design';
import { AlertIcon, CheckIcon } from '@/design/icons';
import { haptics } from '@/ui/primitives/haptics';
import { CtaButton } from '@/ui/stage/CtaButton';
import { TypingDots } from '@/ui/TypingDots';
import { EntryScreen, EntryTitle, MascotHero } from '../kit';
import { YEAR_FULL } from '../stage';
import { Confetti } from './Confetti';

type Tone = 'loading' | 'success' | 'error';

type Props = {
  tone: Tone;
  title: string;
  text?: string;
  /** A short line in a pill above the title. */
  badge?: string;
  /** The button needs both a label and an action. */
  actionLabel?: string;
  /**
   * If the label or this action is absent, the whole footer is left out, including `other`.
   */
  onAction?: () => void;
  /** A secondary action below the button. */
  other?: ReactNode;
};

/** Full-page status of a deep link: it is being checked, has worked or has failed. */
export function StatusScreen(props: Props) {
  const { tone, title, text, badge, actionLabel, onAction, other } = props;
  const isSuccess = tone === 'success';

  // Runs on mount and when the tone changes, so re-rendering with the same tone doesn't vibrate
  // again. Loading is silent.
  useEffect(() => {
    if (tone === 'success') haptics.success();
    if (tone === 'error') haptics.warning();
  }, [tone]);

  // The confetti comes before the mascot in the tree and is therefore drawn behind it. Its delay
  // of 380 ms falls within the badge's zoom, which lasts from 260 to 520 ms. The badge is keyed by
  // tone, so going from error to success mounts a new one and plays the zoom again. The title is
  // keyed by its own text for the same fresh start.
  return (
    <EntryScreen
      noHero
      year={{ lit: isSuccess ? YEAR_FULL : 0 }}
      footer={
        actionLabel &&
        onAction && (
          <>
            <CtaButton title={actionLabel} onPress={onAction} arrow={isSuccess} />
            {other}
          </>
        )
      }
    >
      <View style={styles.hero}>
        {isSuccess && <Confetti delay={380} />}
        <MascotHero size={210} wave={isSuccess} />
        {tone !== 'loading' && <ToneBadge key={tone} isSuccess={isSuccess} />}
      </View>
      {badge ? <StatusPill caption={badge} /> : null}
      <EntryTitle key={title} title={title} subtitle={text} step={1} />
      {tone === 'loading' && <LoadingDots />}
    </EntryScreen>
  );
}

/**
 * Sits on the mascot's upper right corner. The border has the page's background colour and so
 * looks like a gap between the badge and the figure.
 */
function ToneBadge({ isSuccess }: { isSuccess: boolean }) {
  const { success, danger, background, labelContrast } = useThemeColor();
  const still = useMotionReduced();
  // Anything but success counts as a failure here. That holds because the parent doesn't render
  // the badge while loading.
  const Icon = isSuccess ? CheckIcon : AlertIcon;
  return (
    <Animated.View
      entering={still ? undefined : ZoomIn.delay(260).duration(260)}
      style={[
        styles.badge,
        { borderColor: background, backgroundColor: isSuccess ? success : danger },
      ]}
    >
      <Icon size={24} color={labelContrast} />
    </Animated.View>
  );
}

/**
 * The check and its colour are fixed and don't follow `tone`, so a caption passed with an error
 * would still get a check mark.
 */
function StatusPill({ caption }: { caption: string }) {
  const { surface, success, label } = useThemeColor();
  return (
    <View style={[styles.pill, { backgroundColor: surface }]}>
      <CheckIcon size={14} color={success} />
      <Text style={[styles.caption, { color: label }]}>{caption}</Text>
    </View>
  );
}

function LoadingDots() {
  const { ink } = useThemeColor();
  return (
    <View style={styles.dots}>
      <TypingDots color={ink} size={8} />
    </View>
  );
}

/**
 * The hero has a fixed size, and its badge and confetti are positioned absolutely, so the title
 * below doesn't jump when the result arrives.
 */
const styles = StyleSheet.create({
  hero: {
    width: 240,
    height: 230,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'flex-end',
  },
  badge: {
    position: 'absolute',
    top: 24,
    right: 26,
    width: 52,
    height: 52,
    borderWidth: 4,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pill: {
    height: 32,
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    borderRadius: radius.full,
  },
  caption: { fontSize: 12, lineHeight: 16, fontFamily: fontFamily.textHeavy, letterSpacing: 0.6 },
  dots: { marginTop: 18 },
});

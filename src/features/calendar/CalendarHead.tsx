/*
 * Renders the calendar's header: a title that folds and unfolds the month, a shortcut to today and
 * two step buttons. It holds no calendar state: the caller supplies the title, the flags and the
 * limits, and each press goes back through a callback. What it works out itself is the fit, by
 * taking font size and padding from the window's width. The title may shrink, while the buttons
 * keep their size.
 */
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { fontFamily, radius, type SkyLook, spacing, useThemeColor } from '@/design';
import { ChevronDownIcon, ChevronLeftIcon, ChevronRightIcon } from '@/design/icons';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useSpokenChange } from '@/ui/spoken/useSpokenChange';

type Props = {
  title: string;
  /** What screen readers announce after a step: the month or the week. */
  spoken: string;
  /** Whether the whole month is shown. */
  expanded: boolean;
  /** Whether another day than today is selected. */
  away: boolean;
  sky: SkyLook;
  /**
   * `canPrev` and `canNext` mark the ends of the range. At an end the button is disabled but stays
   * in place, so the row doesn't shift under the finger.
   */
  canPrev: boolean;
  canNext: boolean;
  onToggle: () => void;
  onToday: () => void;
  onPrev: () => void;
  onNext: () => void;
};

export function CalendarHead(props: Props) {
  const { title, expanded, away, sky } = props;
  const palette = useThemeColor();
  const { width } = useWindowDimensions();
  // These props are spread onto the title, which makes it the element that carries the
  // announcement of a step.
  const heard = useSpokenChange(props.spoken);
  // There are three sizes: a window 350 wide gets 20 and a narrower pill, 360 gets 24, and 375 or
  // more gets 26. `adjustsFontSizeToFit` then shrinks a title that is still too long for its one
  // line.
  const isNarrow = width < 360;
  // «Сентябрь» has to fit next to all three buttons.
  const fontSize = width < 375 ? (isNarrow ? 20 : 24) : 26;
  // Goes into the labels of the step buttons. The caller's `onPrev` and `onNext` have to move by
  // the same unit, or screen readers would announce the wrong step.
  const unit = expanded ? 'месяц' : 'неделя';

  // The title and the chevron form one button, so the accessibility label names the action and the
  // title itself is given as the hint. The badge turns by 180° when the month is open, which makes
  // the chevron point up.
  return (
    <View style={styles.head}>
      <PressScale
        accessibilityRole="button"
        accessibilityLabel={expanded ? 'Свернуть месяц' : 'Развернуть месяц'}
        // On a phone, screen readers don't read the texts inside a button.
        accessibilityHint={title}
        aria-expanded={expanded}
        onPress={props.onToggle}
        style={styles.toggle}
      >
        <ThemedText
          variant="title"
          accessibilityRole="header"
          {...heard}
          numberOfLines={1}
          adjustsFontSizeToFit
          maxFontSizeMultiplier={1.15}
          style={[styles.title, { fontSize, color: sky.ink }]}
        >
          {title}
        </ThemedText>
        <View
          style={[styles.badge, expanded && styles.turned, { backgroundColor: palette.overSky }]}
        >
          <ChevronDownIcon size={16} color={palette.label} />
        </View>
      </PressScale>
      <View style={styles.steps}>
        {away && (
          <PressScale
            to={0.95}
            accessibilityRole="button"
            hitSlop={PILL_SLOP}
            onPress={props.onToday}
            style={[styles.pill, isNarrow && styles.narrowPill, { backgroundColor: palette.ink }]}
          >
            <Text
              maxFontSizeMultiplier={1.15}
              style={[styles.today, { color: palette.labelContrast }]}
            >
              Сегодня
            </Text>
          </PressScale>
        )}
        <StepButton
          label={`Назад: ${unit}`}
          Icon={ChevronLeftIcon}
          enabled={props.canPrev}
          onPress={props.onPrev}
        />
        <StepButton
          label={`Вперёд: ${unit}`}
          Icon={ChevronRightIcon}
          enabled={props.canNext}
          onPress={props.onNext}
        />
      </View>
    </View>
  );
}

/**
 * Adds 6 above and below the pill's height of 36, for a touch height of 48. The sides get nothing,
 * because the next button is just 6 away.
 */
const PILL_SLOP = { top: 6, bottom: 6 };

type StepProps = {
  label: string;
  Icon: typeof ChevronLeftIcon;
  enabled: boolean;
  onPress: () => void;
};

/**
 * Both directions share this button, so size, touch area and the dimmed look can't drift apart. It
 * is 36 wide and high, and the `hitSlop` adds 6 on each side.
 */
function StepButton({ label, Icon, enabled, onPress }: StepProps) {
  const palette = useThemeColor();
  return (
    <PressScale
      to={0.92}
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={!enabled}
      hitSlop={6}
      repeats
      onPress={onPress}
      style={[styles.step, { backgroundColor: palette.overSky }, !enabled && styles.disabled]}
    >
      <Icon size={18} color={palette.label} />
    </PressScale>
  );
}

/**
 * Spread into three styles below. Without `as const`, TypeScript would widen 'center' to `string`,
 * which the style types don't accept.
 */
const round = {
  borderRadius: radius.full,
  alignItems: 'center',
  justifyContent: 'center',
} as const;

/**
 * `narrowPill` has to come after `pill` in the style array to win. It cuts the side padding from
 * 12 to 7 and so leaves the title 10 more.
 */
const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.xs,
    paddingHorizontal: spacing.md,
  },
  toggle: { flexShrink: 1, minHeight: 40, flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: { flexShrink: 1, lineHeight: 32 },
  badge: { ...round, width: 30, height: 30 },
  turned: { transform: [{ rotate: '180deg' }] },
  steps: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  pill: { ...round, height: 36, paddingHorizontal: 12 },
  narrowPill: { paddingHorizontal: 7 },
  today: { fontFamily: fontFamily.textBold, fontSize: 13, lineHeight: 18 },
  step: { ...round, width: 36, height: 36 },
  disabled: { opacity: 0.4 },
});

/*
 * Lays out the top of the chat: the back button, the avatar with the name, the calendar button
 * and, below them, a status line. What it shows of the chat comes in through props, and its
 * measured height goes back out through `onHeight`. While the camera covers it, the header is
 * hidden from screen readers and its announcements are held back, although it stays mounted.
 */
import { useRef } from 'react';
import { StyleSheet, Text, type TextInstance, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { fontFamily, spacing, useMotionReduced, useThemeColor } from '@/design';
import { ChevronLeftIcon } from '@/design/icons';
import { SkyButton } from '@/ui/primitives/SkyButton';
import { goBackOr } from '@/ui/screen/goBackOr';
import { heardAs } from '@/ui/spoken/heardAs';
import { usePageStart } from '@/ui/spoken/pageStart';
import { useSpoken } from '@/ui/spoken/useSpoken';
import { TypingDots } from '@/ui/TypingDots';
import { CalendarButton } from '../../flight/CalendarButton';
import type { HeaderMood } from '../../model/headerState';
import { Avatar, type Live } from './Avatar';

type Props = {
  /**
   * Sets three things at once: the avatar's ring, the typing dots (`busy`) and the accent colour
   * of the status (`waiting`).
   */
  mood: HeaderMood;
  live: Live;
  /**
   * An empty string removes the text, but the line keeps its place. The text is also the React
   * key, so a changed status mounts anew and fades in, while the same status again does nothing.
   */
  status: string;
  /** What screen readers announce of the status. Questions and answers are announced themselves. */
  news: string | null;
  /** Whether the camera covers the header. */
  isCovered: boolean;
  /**
   * Colour of the name.
   */
  ink: string;
  /**
   * Colour of the status and its dots, except while waiting.
   */
  sub: string;
  /**
   * Receives the full height, including the safe area at the top. It is called again whenever the
   * layout changes, so it must cope with repeated calls.
   */
  onHeight: (height: number) => void;
};

export function ChatHeader(props: Props) {
  const { mood, live, status, news, isCovered, ink, sub, onHeight } = props;
  const { label } = useThemeColor();
  const { top } = useSafeAreaInsets();
  // Must stay on the heading, which is mounted for as long as the header is: `usePageStart` gets
  // this ref.
  const name = useRef<TextInstance>(null);
  usePageStart(name);

  return (
    <View
      aria-hidden={isCovered}
      onLayout={({ nativeEvent }) => onHeight(nativeEvent.layout.height)}
      style={[styles.header, { paddingTop: top + spacing.sm }]}
    >
      <View style={styles.row}>
        <SkyButton label="Назад" onPress={() => goBackOr('/today')}>
          <ChevronLeftIcon size={20} color={label} />
        </SkyButton>
        <View style={styles.middle}>
          {/* Screen readers get his name from the heading below. */}
          <View importantForAccessibility="no-hide-descendants">
            <Avatar mood={mood} live={live} />
          </View>
          <Text ref={name} accessibilityRole="header" style={[styles.name, { color: ink }]}>
            Тамиро
          </Text>
        </View>
        <CalendarButton />
      </View>
      <StatusLine mood={mood} status={status} news={isCovered ? null : news} sub={sub} />
    </View>
  );
}

/** As wide as the header: between the buttons, a narrow phone would cut off the longest status. */
function StatusLine({ mood, status, news, sub }: Pick<Props, 'mood' | 'status' | 'news' | 'sub'>) {
  const { accentText } = useThemeColor();
  const still = useMotionReduced();
  // Announcements go through `news`, not through the visible status, so the two may differ. Null
  // is passed while there is nothing to announce or the header is covered.
  const spoken = useSpoken(news);

  return (
    // Always mounted: browsers' screen readers only announce changes in a region they know.
    <View role="status" {...spoken} collapsable={false} style={styles.statusLine}>
      {status !== '' && (
        <Animated.View
          key={status}
          entering={still ? undefined : FadeIn.duration(220)}
          style={styles.status}
        >
          {mood === 'busy' && <TypingDots size={4} color={sub} />}
          <Text
            {...heardAs(status)}
            numberOfLines={1}
            style={[styles.statusText, { color: mood === 'waiting' ? accentText : sub }]}
          >
            {status}
          </Text>
        </Animated.View>
      )}
    </View>
  );
}

/**
 * The minimum height of the status line equals the line height of its text, 17, so the header
 * doesn't shrink when the status becomes empty. The text may shrink, so a long status is cut off
 * with an ellipsis instead of pushing the dots aside.
 */
const styles = StyleSheet.create({
  header: { paddingHorizontal: spacing.md, paddingBottom: spacing.xs },
  row: { flexDirection: 'row', alignItems: 'flex-start' },
  middle: { flex: 1, alignItems: 'center', gap: 6 },
  name: { fontSize: 17, lineHeight: 22, letterSpacing: -0.2, fontFamily: fontFamily.textHeavy },
  statusLine: { minHeight: 17 },
  status: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  statusText: { flexShrink: 1, fontSize: 13, lineHeight: 17, fontFamily: fontFamily.textSemi },
});

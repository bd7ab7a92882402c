/*
 * Draws the focused record as a large card that opens the record when pressed. The participants'
 * colours decide the background and ink, and more than one fill adds rings behind the content.
 * Text is fitted by estimate: the window width, font scale and average letter widths give the room
 * for the eyebrow and the starting width of the title, so nothing has to be measured after layout.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import {
  fontFamily,
  memberColorOf,
  memberPalette,
  radius,
  shadows,
  sharedSurface,
  useThemeColor,
} from '@/design';
import type { TodayFocus } from '@/time/todayFocus';
import type { WallDate } from '@/time/wallDate';
import { PressScale } from '@/ui/primitives/PressScale';
import type { Members } from '@/ui/records/entryPeople';
import { RecordMarks } from '@/ui/records/RecordMarks';
import { recordRoute } from '@/ui/screen/cardRoutes';
import { typeset } from '@/ui/typeset';
import { eyebrowLines, focusA11y, focusPlace, focusTime, titleRoom } from './focusWords';
import { PeopleDiscs } from './PeopleDiscs';
import { RingsBackdrop } from './RingsBackdrop';

/** Width next to the eyebrow's text, margins included. Letters are assumed to be average. */
const AROUND = 90;
/**
 * Matches the discs beside the eyebrow, which are 30 wide and overlap by 6, so each further one
 * takes 24. Change them together.
 */
const PEOPLE_ROOM = 24;
/**
 * On wider windows the eyebrow's room is worked out as if the window had this width.
 */
const WIDEST = 430;
const LETTER = 8.3;
/**
 * Average width of a title letter at font scale 1, wider than the eyebrow's because the title's
 * type is larger.
 */
const TITLE_LETTER = 12;

type Props = { focus: TodayFocus; today: WallDate; members: Members; timeZone: string };

/** The record that matters now, in the colours of its participants. */
export function FocusCard({ focus, today, members, timeZone }: Props) {
  const { entry, eyebrow, mode, progress } = focus;
  const colors = entry.participantIds.map((id) => memberColorOf(memberPalette, members, id));
  const { fills, ink } = useCardColors(colors);
  // The first fill is the card's own background. Any others are drawn as rings over it.
  const [ground] = fills;
  const isShared = fills.length > 1;
  // The eyebrow and the place share this style. They are slightly faded only on a card without
  // participants.
  const small = [colors.length === 0 && styles.quiet, { color: ink }];
  // Capped at three because no more discs than that are drawn.
  const discs = PEOPLE_ROOM * Math.min(entry.participantIds.length, 3);
  const { width, fontScale } = useWindowDimensions();
  // Room in letters, not pixels. A window 390 wide with two participants at font scale 1 gives
  // (390 - 90 - 48) / 8.3, about 30. At scale 2 it is about 15, because each letter takes twice
  // the width.
  const lineRoom = (Math.min(width, WIDEST) - AROUND - discs) / (LETTER * fontScale);
  const time = focusTime(entry, today, timeZone);
  // Prepared once, so the width estimate below counts the same text that is shown.
  const title = typeset(entry.title);
  const place = focusPlace(entry, members);

  return (
    <PressScale
      accessibilityRole="button"
      accessibilityLabel={focusA11y(focus, today, timeZone, members)}
      onPress={() => router.navigate(recordRoute(entry.id))}
      style={[cardStyles.card, styles.raised, { backgroundColor: ground }]}
    >
      {isShared && <RingsBackdrop colors={fills} />}
      <View style={styles.head}>
        <Text style={[cardStyles.eyebrow, small]}>{eyebrowLines(eyebrow, lineRoom)}</Text>
        <PeopleDiscs
          ids={entry.participantIds}
          members={members}
          rim={isShared ? 'rgba(0, 0, 0, 0.22)' : ground}
        />
      </View>
      <View style={styles.titleRow}>
        {time !== '' && (
          <Text
            maxFontSizeMultiplier={1.15}
            style={[time.includes(':') ? styles.clock : styles.words, { color: ink }]}
          >
            {time}
          </Text>
        )}
        <RecordMarks entry={entry} size={14} color={ink} />
        <Text
          numberOfLines={2}
          style={[
            cardStyles.title,
            { color: ink, flexGrow: 1, flexBasis: titleRoom(title) * TITLE_LETTER * fontScale },
          ]}
        >
          {title}
        </Text>
      </View>
      <View style={styles.foot}>
        {(mode === 'now' || mode === 'next') && <Progress share={progress} color={ink} />}
        {place !== '' && (
          <Text numberOfLines={1} style={[styles.place, small]}>
            {place}
          </Text>
        )}
      </View>
    </PressScale>
  );
}

function useCardColors(colors: readonly string[]) {
  // The theme hook runs before the choice, so it is called on every render whatever the number of
  // participants.
  const { ink, labelContrast } = useThemeColor();
  // With no participants there is nothing to blend, so the theme's ink becomes the only fill and
  // its contrast colour the text. The list of fills is therefore not empty in this case.
  return colors.length > 0 ? sharedSurface(colors) : { fills: [ink], ink: labelContrast };
}

/**
 * `share` runs from 0 to 1, so 0.256 becomes a width of 26%. The track appends two hex digits of
 * alpha to the colour, about 22% opacity, which works only if `color` is in the six-digit #RRGGBB
 * form.
 */
const Progress = ({ share, color }: { share: number; color: string }) => (
  <View style={[styles.track, { backgroundColor: `${color}38` }]}>
    <View
      style={[styles.filled, { backgroundColor: color, width: `${Math.round(share * 100)}%` }]}
    />
  </View>
);

/** Styles shared with the card of a free day. */
export const cardStyles = StyleSheet.create({
  card: {
    gap: 12,
    padding: 18,
    paddingBottom: 16,
    borderRadius: radius.xl,
    borderCurve: 'continuous',
    overflow: 'hidden',
  },
  eyebrow: {
    flexShrink: 1,
    fontFamily: fontFamily.textHeavy,
    fontSize: 12,
    lineHeight: 16,
    letterSpacing: 0.9,
  },
  title: {
    flexShrink: 1,
    minWidth: 0,
    fontFamily: fontFamily.textHeavy,
    fontSize: 20,
    lineHeight: 25,
  },
});

/**
 * The title row may wrap, and the title's flex basis decides when: it moves below the time once
 * its estimated width no longer fits beside it.
 */
const styles = StyleSheet.create({
  raised: shadows.raised,
  head: {
    minHeight: 30,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 16,
  },
  /** A title that doesn't fit next to the time wraps below it. */
  titleRow: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    columnGap: 12,
  },
  clock: {
    fontFamily: fontFamily.displaySemi,
    fontSize: 38,
    lineHeight: 44,
    letterSpacing: -1,
    fontVariant: ['tabular-nums'],
  },
  words: { flexShrink: 0, fontFamily: fontFamily.displaySemi, fontSize: 20, lineHeight: 25 },
  foot: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  track: { flex: 1, height: 6, borderRadius: radius.full, overflow: 'hidden' },
  filled: { height: '100%', borderRadius: radius.full },
  place: { maxWidth: '55%', fontFamily: fontFamily.textMedium, fontSize: 13, lineHeight: 17 },
  quiet: { opacity: 0.88 },
});

/*
 * Paints the top block of a record: the eyebrow with the passed-in children, the title, then the
 * day and time. The number of people decides the colours. One person gives the block that member's
 * fill and ink, several give a neutral fill with a strip of their colours, and nobody gives the
 * neutral fill alone. The inks chosen here are handed on to `RecordWhenRow`, so both parts suit
 * the same background.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { CardRecord } from '@/contracts/chat/cards';
import {
  fontFamily,
  memberColorByKey,
  memberPalette,
  memberSurface,
  radius,
  text,
  useThemeColor,
} from '@/design';
import { undatedLabel } from '@/time/delivery/whenText';
import type { FormMember } from '@/ui/recordForm/members';
import { MemberStrip } from '@/ui/records/MemberStrip';
import type { recordWhenParts } from '../../../model/cardRecord';

/** A whole sentence in the headline's font size would fill the screen. */
const LONG_TITLE = 48;

/** Text colours on the card's background. */
type Inks = { ink: string; quietInk: string };

type Props = {
  record: CardRecord;
  eyebrow: string;
  people: readonly FormMember[];
  /**
   * Worked out by the caller. An empty value means the record has no date to show.
   */
  when: ReturnType<typeof recordWhenParts>;
  /** Shown at the right end of the top line. */
  children: ReactNode;
};

/** The record's title and time, in the colour of its participant. */
export function RecordHero({ record, eyebrow, people, when, children }: Props) {
  const palette = useThemeColor();
  // One entry per person, with repeats kept: two people who share a colour still count as two and
  // get the neutral fill with a strip.
  const colors = people.map(({ colorKey }) => memberColorByKey(memberPalette, colorKey));
  const own = colors.length === 1 ? colors[0] : undefined;
  const { fill, ink } = own ? memberSurface(own) : { fill: palette.accentSoft, ink: palette.label };
  // The secondary label colour goes with the neutral fill. On a member's fill the quiet text uses
  // the same ink as the title.
  const inks: Inks = { ink, quietInk: own ? ink : palette.secondaryLabel };
  // A title of 48 characters keeps the 22-point size, and one of 49 drops to 18. `length` counts
  // UTF-16 units, so an emoji counts as two or more.
  const isLong = record.title.length > LONG_TITLE;
  // A note has no date, and doesn't need one.
  const hasWhen = record.startsAt !== null || record.recordType !== 'NOTE';

  // An undated task or event still gets the time row, which then says that there is no date. Only
  // an undated note goes without the row.
  return (
    <View style={[styles.hero, { backgroundColor: fill }]}>
      {colors.length > 1 && <MemberStrip colors={colors} style={styles.strip} />}
      <View style={styles.top}>
        <Text numberOfLines={1} style={[text.eyebrow, { color: inks.quietInk }]}>
          {eyebrow}
        </Text>
        {children}
      </View>
      <View style={styles.words}>
        {/* Selectable text is a stop for screen readers, which have just read the record. */}
        <Text
          importantForAccessibility="no"
          selectable
          style={[styles.title, isLong && styles.longTitle, { color: ink }]}
        >
          {record.title}
        </Text>
        {hasWhen && <RecordWhenRow record={record} when={when} {...inks} />}
      </View>
    </View>
  );
}

/**
 * The time leads when there is one, and the day beside it turns quiet; without a time the day
 * takes the full ink. A task's time reads as a deadline, so 09:00 becomes «к 09:00». Undated
 * records other than tasks share the event wording.
 */
function RecordWhenRow({ record, when, ink, quietInk }: Pick<Props, 'record' | 'when'> & Inks) {
  const { accent, accentContrast } = useThemeColor();
  const isTask = record.recordType === 'TASK';

  return (
    <View style={styles.when}>
      {when?.time && (
        <Text style={[styles.time, { color: ink }]}>{isTask ? `к ${when.time}` : when.time}</Text>
      )}
      <Text style={[styles.day, { color: when?.time ? quietInk : ink }]}>
        {when?.day ?? undatedLabel(isTask ? 'TASK' : 'EVENT')}
      </Text>
      {record.changedKeys?.includes('when') && (
        <Text style={[styles.news, { backgroundColor: accent, color: accentContrast }]}>
          новое время
        </Text>
      )}
    </View>
  );
}

/**
 * The strip is 5 high and lies over the block without taking space: the top padding of 10 keeps it
 * clear of the text, and `overflow: 'hidden'` cuts it to the rounded corners.
 */
const styles = StyleSheet.create({
  hero: {
    gap: 4,
    paddingTop: 10,
    paddingBottom: 14,
    paddingHorizontal: 14,
    borderRadius: 22,
    borderCurve: 'continuous',
    overflow: 'hidden',
  },
  strip: { position: 'absolute', top: 0, left: 0, right: 0, height: 5 },
  top: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 6,
    marginRight: -4,
  },
  words: { gap: 6 },
  title: {
    fontSize: 22,
    lineHeight: 27,
    letterSpacing: -0.5,
    fontFamily: fontFamily.displaySemi,
  },
  longTitle: { fontSize: 18, lineHeight: 23, letterSpacing: -0.3 },
  when: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8, rowGap: 4 },
  time: { fontSize: 28, lineHeight: 32, letterSpacing: -0.8, fontFamily: fontFamily.displaySemi },
  day: { fontSize: 15, lineHeight: 20, fontFamily: fontFamily.textSemi },
  news: {
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: radius.full,
    fontSize: 12,
    lineHeight: 16,
    fontFamily: fontFamily.textBold,
  },
});

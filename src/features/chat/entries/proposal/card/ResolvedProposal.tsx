/*
 * Shows a decided card as one row with a mark, a headline and a summary of at most two lines.
 * `outcomeOf` reduces the resolution to one of three outcomes, which sets the mark, the headline
 * colour and whether the summary is struck through. Only an added card whose first record has a
 * day becomes a button to the calendar; otherwise the row is a plain view. The content is built
 * once as `face` and placed in whichever of the two applies.
 */
import { StyleSheet, Text, View } from 'react-native';
import Animated from 'react-native-reanimated';
import type { CardPayload } from '@/contracts/chat/cards';
import type { CardResolution } from '@/contracts/chat/entries';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { calmPop, fontFamily, radius, text, useThemeColor } from '@/design';
import { CheckIcon, ChevronRightIcon, CloseIcon, RefreshIcon } from '@/design/icons';
import { PressScale } from '@/ui/primitives/PressScale';
import { heardAs } from '@/ui/spoken/heardAs';
import { typesetNarrow } from '@/ui/typeset';
import { useLaunchToCalendar } from '../../../flight/useLaunchToCalendar';
import { recordDayParam } from '../../../model/cardRecord';
import { openFromChat, sharedStyles, useAnswerStop, useEntering } from '../../../turn';
import { resolvedHeadline, resolvedSummary } from './wording';

type Outcome = 'added' | 'declined' | 'superseded';

type Props = {
  id: string;
  payload: CardPayload;
  createdAt: string;
  resolution: CardResolution;
};

/** The line that remains of a decided card. If accepted, it flies to the calendar and opens it. */
export function ResolvedProposal({ id, payload, createdAt, resolution }: Props) {
  const palette = useThemeColor();
  // Undefined when the row should simply be there. It decides both the row's own entrance and
  // whether the mark pops.
  const entering = useEntering();
  const stop = useAnswerStop();
  const outcome = outcomeOf(resolution);
  const isAdded = outcome === 'added';
  const headline = resolvedHeadline(resolution);
  const here = useZoneHere();
  // `createdAt` is passed as the current moment, so the day is worded as of the card's creation
  // and doesn't change when an old chat is opened later.
  const summary = resolvedSummary(payload, resolution, createdAt, here);
  const source = useLaunchToCalendar(id, isAdded, summary);
  // Added records come first in a decided card, so when 1 of 3 was accepted, the first record is
  // the one that was added.
  const [first] = payload.records;
  // Falsy if nothing was added, the card has no records or the record has no day. The row then has
  // nowhere to lead and isn't a button.
  const day = isAdded && first && recordDayParam(first, payload.timezone, here);
  const { label, secondaryLabel } = palette;

  const look = [styles.row, { backgroundColor: palette.surface }];
  const face = (
    <>
      <ResolvedMark outcome={outcome} pops={entering !== undefined} />
      <View style={sharedStyles.flex}>
        <Text style={[styles.headline, { color: isAdded ? label : secondaryLabel }]}>
          {headline}
        </Text>
        <Text
          {...heardAs(summary)}
          numberOfLines={2}
          style={[text.subhead, { color: secondaryLabel }, outcome === 'declined' && styles.struck]}
        >
          {typesetNarrow(summary)}
        </Text>
      </View>
    </>
  );

  // `collapsable={false}` keeps this view in the native tree. React Native may flatten a view that
  // only does layout, which would leave the ref without a native view.
  const row = (
    <View ref={source} collapsable={false}>
      {day ? (
        <PressScale
          {...stop}
          to={0.98}
          accessibilityRole="button"
          accessibilityLabel={`${headline}: ${summary} — открыть в календаре`}
          onPress={() => openFromChat(`/calendar?day=${day}`)}
          style={look}
        >
          {face}
          <ChevronRightIcon size={16} color={palette.chevron} />
        </PressScale>
      ) : (
        <View {...stop} accessible style={look}>
          {face}
        </View>
      )}
    </View>
  );
  return entering ? <Animated.View entering={entering}>{row}</Animated.View> : row;
}

/**
 * `superseded` is tested first, as in `resolvedHeadline`: a replaced card with `accepted: 1` must
 * not look added. Keep the two in the same order, or the mark and the headline will disagree.
 */
function outcomeOf({ accepted, superseded }: CardResolution): Outcome {
  if (superseded) return 'superseded';
  return accepted > 0 ? 'added' : 'declined';
}

/**
 * Declined and superseded cards share a grey circle and differ by icon. Only the tick can pop, and
 * only in a row that is itself entering.
 */
function ResolvedMark({ outcome, pops }: { outcome: Outcome; pops: boolean }) {
  const { success, labelContrast, track, secondaryLabel } = useThemeColor();
  if (outcome !== 'added') {
    const Icon = outcome === 'superseded' ? RefreshIcon : CloseIcon;
    return (
      <View style={[styles.mark, { backgroundColor: track }]}>
        <Icon size={16} color={secondaryLabel} />
      </View>
    );
  }
  const mark = (
    <View style={[styles.mark, { backgroundColor: success }]}>
      <CheckIcon size={16} color={labelContrast} />
    </View>
  );
  return pops ? <Animated.View entering={calmPop(140)}>{mark}</Animated.View> : mark;
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingVertical: 10,
    paddingHorizontal: 14,
    borderRadius: radius.card,
    borderCurve: 'continuous',
  },
  mark: { width: 28, height: 28, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  headline: { ...text.body, fontFamily: fontFamily.textBold },
  struck: { textDecorationLine: 'line-through' },
});

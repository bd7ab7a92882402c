/*
 * Draws one record of an edit offer, either as plain lines or as a pressable row around the same
 * lines. CandidateLines holds the shared look, and CandidateButton adds the press, the spoken
 * label and the optional chevron. Neither keeps state: the caller decides what a press does and
 * when the row is disabled.
 */
import type { Ref } from 'react';
import { StyleSheet, Text, View, type ViewInstance } from 'react-native';
import { fontFamily, radius, text, useThemeColor } from '@/design';
import { ChevronRightIcon } from '@/design/icons';
import { aloud } from '@/time/aloud';
import type { CandidateView } from '@/time/editOfferView';
import { Press } from '@/ui/primitives/Press';
import { typeset, typesetNarrow } from '@/ui/typeset';
import { sharedStyles } from '../../turn';

/**
 * newWhen is appended without a space because it brings its own separator: 'завтра' and ' → 19:00'
 * become 'завтра → 19:00'. Null adds nothing.
 */
export function CandidateLines({ candidate }: { candidate: CandidateView }) {
  const { label, secondaryLabel } = useThemeColor();
  return (
    <>
      <Text style={[styles.title, { color: label }]}>{typeset(candidate.title)}</Text>
      <Text style={[styles.when, { color: secondaryLabel }]}>
        {typesetNarrow(`${candidate.when}${candidate.newWhen ?? ''}`)}
      </Text>
    </>
  );
}

type Props = {
  ref?: Ref<ViewInstance>;
  candidate: CandidateView;
  /** The question of the whole offer. */
  head: string;
  /** What pressing this candidate changes: «На 19:00». */
  change: string;
  /**
   * False for a sole candidate, where there is nothing to choose between.
   */
  hasChevron: boolean;
  disabled: boolean;
  onPress: () => void;
};

export function CandidateButton(props: Props) {
  const { ref, candidate, head, change, hasChevron, disabled, onPress } = props;
  const { track, chevron } = useThemeColor();
  // The label names the old time only, and the new one is spoken as the value. An empty change
  // gives no value at all, rather than an empty one.
  return (
    <Press
      ref={ref}
      accessibilityRole="button"
      accessibilityLabel={`${head} ${candidate.title}, ${candidate.when}`}
      accessibilityValue={change ? { text: aloud(change) } : undefined}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        pressed && { backgroundColor: track },
        disabled && styles.disabled,
      ]}
    >
      <View style={sharedStyles.flex}>
        <CandidateLines candidate={candidate} />
      </View>
      {hasChevron && <ChevronRightIcon size={18} color={chevron} />}
    </Press>
  );
}

const styles = StyleSheet.create({
  // The pressed background is wider than the text, which stays aligned with the card's.
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginHorizontal: -8,
    marginVertical: -6,
    paddingHorizontal: 8,
    paddingVertical: 6,
    borderRadius: radius.md,
  },
  disabled: { opacity: 0.5 },
  title: { ...text.body, fontFamily: fontFamily.textBold },
  when: { marginTop: 2, fontSize: 13, lineHeight: 18, fontFamily: fontFamily.textMedium },
});

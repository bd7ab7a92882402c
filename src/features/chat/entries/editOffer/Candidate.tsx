import { StyleSheet, Text, View } from 'react-native';
import { fontFamily, radius, text, useThemeColor } from '@/design';
import { ChevronRightIcon } from '@/design/icons';
import type { CandidateView } from '@/time/editOfferView';
import { Press } from '@/ui/primitives/Press';
import { sharedStyles } from '../../turn';

export function CandidateLines({ candidate }: { candidate: CandidateView }) {
  const { label, secondaryLabel } = useThemeColor();
  return (
    <>
      <Text style={[styles.title, { color: label }]}>{candidate.title}</Text>
      <Text style={[styles.when, { color: secondaryLabel }]}>
        {candidate.when}
        {candidate.newWhen}
      </Text>
    </>
  );
}

type Props = {
  candidate: CandidateView;
  /** The offer's question. */
  head: string;
  hasChevron: boolean;
  disabled: boolean;
  onPress: () => void;
};

export function CandidateButton({ candidate, head, hasChevron, disabled, onPress }: Props) {
  const { track, chevron } = useThemeColor();
  return (
    <Press
      accessibilityRole="button"
      accessibilityLabel={`${head} ${candidate.title}, ${candidate.when}`}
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
  // The shade under the finger reaches past the words, which stay in line with the card's.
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

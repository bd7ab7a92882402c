import { StyleSheet, Text } from 'react-native';
import { fontFamily } from '@/design';
import { PressScale } from '@/ui/primitives/PressScale';
import { WHITE } from '../stage';

/** Around the words, for a finger. */
export const LINK_ROOM = 12;

type Props = { title: string; onPress: () => void };

/**
 * Quiet words to press, with as much room beside them as they are given. The stage has its own
 * measure, so they don't grow with the phone's letters.
 */
export function StageLink({ title, onPress }: Props) {
  return (
    <PressScale
      to={0.96}
      accessibilityRole="button"
      accessibilityLabel={title}
      onPress={onPress}
      style={styles.link}
    >
      <Text allowFontScaling={false} style={styles.title}>
        {title}
      </Text>
    </PressScale>
  );
}

const styles = StyleSheet.create({
  link: { alignItems: 'center', padding: LINK_ROOM },
  title: { fontSize: 15, lineHeight: 20, color: WHITE, fontFamily: fontFamily.textBold },
});

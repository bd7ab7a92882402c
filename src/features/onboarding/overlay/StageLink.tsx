import { StyleSheet, Text } from 'react-native';
import { fontFamily } from '@/design';
import { PressScale } from '@/ui/primitives/PressScale';
import { WHITE } from '../stage';

/** Touch area around the words. */
export const LINK_ROOM = 12;

type Props = { title: string; onPress: () => void };

/** A plain text link. The stage has its own scale, so the text ignores the phone's font size. */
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

import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import type { NoticeItem } from '@/contracts/chat/notices';
import { fontFamily, radius, text, useThemeColor } from '@/design';

type Props = {
  item: NoticeItem;
  /** How many code points are written so far. Null once they all are. */
  chars: number | null;
  glows: boolean;
};

export function FactRow({ item: { title, about }, chars, glows }: Props) {
  const { label, accentText } = useThemeColor();
  const isWritten = chars === null;
  return (
    <View accessible accessibilityLabel={about ? `${about}: ${title}` : title} style={styles.row}>
      {glows && <Imprint fades={isWritten} />}
      {about ? (
        <Text style={[styles.about, { color: accentText }]}>{about.toUpperCase()}</Text>
      ) : null}
      {/* TalkBack would also stop at selectable text, but has just read it with the row. */}
      <Text aria-hidden selectable={isWritten} style={[text.body, { color: label }]}>
        {isWritten ? title : [...title].slice(0, chars).join('')}
        {!isWritten && <Text style={{ color: accentText }}> ✎</Text>}
      </Text>
    </View>
  );
}

/** Highlights a new fact, and fades once it is written. */
function Imprint({ fades }: { fades: boolean }) {
  const { accentSoft } = useThemeColor();
  const strength = useSharedValue(1);
  const fade = useAnimatedStyle(() => ({ opacity: strength.get() }));

  useEffect(() => {
    if (fades) strength.set(withDelay(420, withTiming(0, { duration: 900 })));
  }, [fades, strength]);

  return <Animated.View style={[styles.imprint, { backgroundColor: accentSoft }, fade]} />;
}

const styles = StyleSheet.create({
  row: { gap: 2, paddingVertical: 8, paddingHorizontal: 10 },
  about: { fontSize: 11, lineHeight: 14, letterSpacing: 0.5, fontFamily: fontFamily.textBold },
  imprint: { ...StyleSheet.absoluteFill, borderRadius: radius.md, pointerEvents: 'none' },
});

import { Linking, StyleSheet, Text } from 'react-native';
import { fontFamily, useThemeColor } from '@/design';
import { useOnePress } from './Press';

type Props = { title: string; url: string; accent?: boolean };

/** A link to a document in the middle of a sentence. It opens in the browser. */
export function DocumentLink({ title, url, accent = false }: Props) {
  const { label, accentText } = useThemeColor();
  const open = useOnePress((event) => {
    // The text around the link may be a check box, which the same tap would tick.
    event.stopPropagation();
    Linking.openURL(url).catch(() => {});
  });
  return (
    <Text
      accessibilityRole="link"
      onPress={open}
      style={[styles.link, { color: accent ? accentText : label }]}
    >
      {/* In a link that wraps, the underline would run on behind the last word of the line. */}
      {title.replaceAll(' ', '\u00A0')}
    </Text>
  );
}

const styles = StyleSheet.create({
  link: { fontFamily: fontFamily.textBold, textDecorationLine: 'underline' },
});

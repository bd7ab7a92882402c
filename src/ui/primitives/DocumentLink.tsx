import { Linking, StyleSheet, Text } from 'react-native';
import { fontFamily, useThemeColor } from '@/design';
import { useOnePress } from './Press';

type Props = { title: string; url: string; accent?: boolean };

/** A document named in the middle of a sentence. It opens in the browser. */
export function DocumentLink({ title, url, accent = false }: Props) {
  const { label, accentText } = useThemeColor();
  const open = useOnePress((event) => {
    // The text around it may take the same tap for a tick.
    event.stopPropagation();
    Linking.openURL(url).catch(() => {});
  });
  return (
    <Text
      accessibilityRole="link"
      onPress={open}
      style={[styles.link, { color: accent ? accentText : label }]}
    >
      {/* The line under a broken link would run on behind its last word. */}
      {title.replaceAll(' ', '\u00A0')}
    </Text>
  );
}

const styles = StyleSheet.create({
  link: { fontFamily: fontFamily.textBold, textDecorationLine: 'underline' },
});

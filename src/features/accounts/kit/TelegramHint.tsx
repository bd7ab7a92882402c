/*
 * Shows a hint beside a round paper plane badge, and comes in with the shared `Appear`, which
 * takes `step` as its `index`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { fontFamily, radius, useThemeColor } from '@/design';
import { PaperPlaneIcon } from '@/design/icons';
import { Appear } from '@/ui/screen/Appear';

/**
 * The children are put inside a `Text`, so they should be strings or nested texts such as
 * `Strong`.
 */
export function TelegramHint({ children, step }: { children: ReactNode; step?: number }) {
  const { telegram, onMember, secondaryLabel } = useThemeColor();
  return (
    <Appear index={step} style={styles.row}>
      <View style={[styles.badge, { backgroundColor: telegram }]}>
        <PaperPlaneIcon size={13} color={onMember} />
      </View>
      <Text style={[styles.text, { color: secondaryLabel }]}>{children}</Text>
    </Appear>
  );
}

/**
 * `flex: 1` makes a long hint wrap beside the badge.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 4 },
  badge: {
    width: 26,
    height: 26,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  text: { flex: 1, fontSize: 13, lineHeight: 18, fontFamily: fontFamily.text },
});

/*
 * Lays out the text of a toast, a title with an optional line of detail below it, and has it
 * spoken when it arrives.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { fontFamily, useThemeColor } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useSpokenOnArrival } from '@/ui/spoken/useSpokenOnArrival';
import { typesetNarrow } from '@/ui/typeset';

type Props = {
  title: string;
  detail?: string | null;
  /** Rendered before the detail. */
  badge?: ReactNode;
  /** What screen readers say; by default, the title and the detail. */
  said?: string;
};

/**
 * Only an undefined `said` falls back to the title and the detail, joined as sentences. An empty
 * string is passed on as it is, which `AddedToast` uses to stay silent.
 */
export function ToastBody({ title, detail, badge, said }: Props) {
  const { menuLabel } = useThemeColor();
  // In a browser, the card's role announces it.
  useSpokenOnArrival(said ?? [title, detail].filter(Boolean).join('. '));
  // The badge sits in the row of the detail, so without a detail it isn't drawn either.
  return (
    <View style={styles.body}>
      <ThemedText variant="heading" numberOfLines={2}>
        {title}
      </ThemedText>
      {detail ? (
        <View style={styles.row}>
          {badge}
          <ThemedText style={[styles.detail, { color: menuLabel }]}>
            {typesetNarrow(detail)}
          </ThemedText>
        </View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  body: { gap: 3 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  detail: { flexShrink: 1, fontSize: 13, lineHeight: 17, fontFamily: fontFamily.textMedium },
});

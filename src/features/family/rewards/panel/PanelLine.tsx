import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useThemeColor } from '@/design';

type Props = {
  first: boolean;
  /** The whole line, as screen readers say it. */
  spoken: string;
  trailing: ReactNode;
  children: ReactNode;
};

/** A line of the tasks or of the history: text on the left, stars on the right. */
export function PanelLine({ first, spoken, trailing, children }: Props) {
  return (
    <>
      {!first && <Hairline />}
      <View accessible role="listitem" accessibilityLabel={spoken} style={styles.line}>
        <View style={styles.words}>{children}</View>
        {trailing}
      </View>
    </>
  );
}

export function Hairline() {
  const { separator } = useThemeColor();
  return <View style={{ height: StyleSheet.hairlineWidth, backgroundColor: separator }} />;
}

/** Wraps the lines, whose own padding would add to the card's. */
export function PanelLines({ label, children }: { label: string; children: ReactNode }) {
  return (
    <View role="list" accessibilityLabel={label} style={styles.lines}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  lines: { marginVertical: -8 },
  line: { minHeight: 44, paddingVertical: 10, flexDirection: 'row', alignItems: 'center', gap: 12 },
  words: { flex: 1, gap: 2 },
});

import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CardSection } from '../CardSection';
import { PillButton } from '../PillButton';

type Props = { saving: boolean; onCancel: () => void; children: ReactNode };

export function EditHeader({ saving, onCancel, children }: Props) {
  return (
    <>
      <View style={[styles.side, styles.left]}>
        <PillButton label="Отмена" disabled={saving} onPress={onCancel} />
      </View>
      <CardSection>ПРАВКА</CardSection>
      <View style={[styles.side, styles.right]}>{children}</View>
    </>
  );
}

const styles = StyleSheet.create({
  /** Equally wide, so that the word between them stays put when the pill changes. */
  side: { flex: 1, alignSelf: 'stretch', justifyContent: 'center' },
  left: { alignItems: 'flex-start' },
  right: { alignItems: 'flex-end' },
});

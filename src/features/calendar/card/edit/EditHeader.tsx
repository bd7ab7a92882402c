import type { ReactNode } from 'react';
import { StyleSheet, type TextInstance, View } from 'react-native';
import { useReadFirst } from '@/ui/spoken/useReadFirst';
import { CardSection } from '../CardSection';
import { PillButton } from '../PillButton';

type Props = {
  saving: boolean;
  /** Whether a question is shown below. It is then read first, instead of the form. */
  isAsking: boolean;
  onCancel: () => void;
  children: ReactNode;
};

export function EditHeader({ saving, isAsking, onCancel, children }: Props) {
  const heading = useReadFirst<TextInstance>(isAsking ? null : 'form');
  return (
    <>
      <View style={[styles.side, styles.left]}>
        <PillButton label="Отмена" disabled={saving} onPress={onCancel} />
      </View>
      <CardSection ref={heading}>ПРАВКА</CardSection>
      <View style={[styles.side, styles.right]}>{children}</View>
    </>
  );
}

const styles = StyleSheet.create({
  /** Equally wide, so that the title between them stays in place when a pill changes. */
  side: { flex: 1, alignSelf: 'stretch', justifyContent: 'center' },
  left: { alignItems: 'flex-start' },
  right: { alignItems: 'flex-end' },
});

/*
 * Confirms that a child has joined the family and, when the parent passes `onShare`, offers a chip
 * for sending the child's link. The `shared` and `copied` flags of the child decide the chip's
 * icon and words, so this component keeps no state.
 */
import { StyleSheet, View } from 'react-native';
import { useThemeColor } from '@/design';
import { CheckIcon, ShareIcon } from '@/design/icons';
import { FadeIn } from '@/ui/motion/FadeIn';
import { ActionChip } from '@/ui/sheet/kit';
import { SpokenText } from '@/ui/spoken/SpokenText';
import type { NewcomerChild } from './useAddedChildren';

/** A child who has just been added. Without an invite code there is no link to send yet. */
export function AddedChildLine({ child, onShare }: { child: NewcomerChild; onShare?: () => void }) {
  const { success } = useThemeColor();
  // The chip stays pressable after sharing, so the link can be sent again; only its look changes.
  const Icon = child.shared ? CheckIcon : ShareIcon;
  // Matters only once `shared` is true. Until then the chip shows the offer to send, whatever
  // `copied` says.
  const done = child.copied ? 'Ссылка скопирована' : 'Ссылка отправлена';
  return (
    <FadeIn duration={180} style={styles.line}>
      <View style={styles.name}>
        <CheckIcon size={18} color={success} />
        <SpokenText variant="bodyMedium" style={styles.text}>
          {`${child.displayName} в семье`}
        </SpokenText>
      </View>
      {onShare && (
        <ActionChip
          label={child.shared ? done : 'Отправить ему ссылку'}
          icon={(color) => <Icon size={16} color={color} />}
          onPress={onShare}
        />
      )}
    </FadeIn>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  name: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { flexShrink: 1, minWidth: 0 },
});

/*
 * Shows the chosen photo over the whole stage, with buttons to replace or send it. The caller owns
 * the photo, the sending flag and the error, and this view only draws them and passes presses
 * back. During an upload the sending flag disables closing, replacing and sending together, so the
 * photo cannot be swapped under a running request.
 */
import { ActivityIndicator, Image, StyleSheet, View } from 'react-native';
import type { LocalFile } from '@/data/platform/fileSystem';
import { usePhotoAddress } from '@/data/platform/photos';
import { paletteLight, spacing, useThemeColor } from '@/design';
import { useReadFirst } from '@/ui/spoken/useReadFirst';
import { GlassPill } from '../../primitives/GlassPill';
import { CloseCorner } from '../CloseCorner';
import { StageError } from './StageError';

type Props = {
  photo: LocalFile;
  sending: boolean;
  error: string | null;
  onRetake: () => void;
  onSend: () => void;
  onClose: () => void;
};

export function PreviewView({ photo, sending, error, onRetake, onSend, onClose }: Props) {
  const { label } = useThemeColor();
  // The image is mounted only once there is an address. Until then the dark background shows, and
  // the buttons already work.
  const uri = usePhotoAddress(photo);
  const first = useReadFirst();

  // The image comes first, so the later children are drawn over it. The error floats 108 above the
  // bottom edge to clear the row of buttons.
  return (
    <View style={styles.view}>
      {uri && (
        <Image
          ref={first}
          source={{ uri }}
          accessible
          accessibilityLabel="Выбранное фото"
          resizeMode="cover"
          style={StyleSheet.absoluteFill}
        />
      )}
      <CloseCorner label="Закрыть фото" onPress={onClose} disabled={sending} />
      {error && <StageError text={error} bottom={108} />}
      <View style={styles.controls}>
        <GlassPill
          label="Переснять"
          accessibilityLabel="Выбрать другое фото"
          disabled={sending}
          onPress={onRetake}
          style={sending && styles.waiting}
        />
        <GlassPill
          strong
          label={sending ? undefined : 'Отправить'}
          accessibilityLabel={sending ? 'Отправляю' : 'Отправить'}
          disabled={sending}
          onPress={onSend}
          style={styles.send}
        >
          <ActivityIndicator color={label} />
        </GlassPill>
      </View>
    </View>
  );
}

/**
 * The background is the light palette's ink in both themes, so the stage behind the photo does not
 * change with the appearance.
 */
const styles = StyleSheet.create({
  view: { flex: 1, justifyContent: 'flex-end', backgroundColor: paletteLight.ink },
  controls: { flexDirection: 'row', gap: spacing.sm, padding: spacing.md },
  waiting: { opacity: 0.5 },
  send: { flex: 1 },
});

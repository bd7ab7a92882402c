import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { type Facing, LiveCamera, type Shutter } from '@/data/platform/camera';
import { radius, spacing, useThemeColor } from '@/design';
import { FlipCameraIcon, PhotoLibraryIcon } from '@/design/icons';
import { GlassCircle } from '../../primitives/GlassCircle';
import { GlassFace } from '../../primitives/GlassFace';
import { PressScale } from '../../primitives/PressScale';
import { ThemedText } from '../../primitives/ThemedText';
import { CloseCorner } from '../CloseCorner';

type Props = {
  facing: Facing;
  error: string | null;
  onFailure: (message: string) => void;
  onShoot: (shutter: Shutter | null) => void;
  onImport: () => void;
  onFlip: () => void;
  onClose: () => void;
};

export function CameraFeedView(props: Props) {
  const { facing, error, onFailure, onShoot, onImport, onFlip, onClose } = props;
  const { ink, label, labelContrast } = useThemeColor();
  const shutter = useRef<Shutter>(null);

  return (
    <View style={[styles.view, { backgroundColor: ink }]}>
      <LiveCamera ref={shutter} facing={facing} onFailure={onFailure} />
      {error !== null && <FeedError text={error} />}
      <CloseCorner label="Закрыть камеру" onPress={onClose} />
      <View style={styles.controls}>
        <View style={styles.side}>
          <GlassCircle label="Выбрать из галереи" onPress={onImport}>
            <PhotoLibraryIcon size={22} color={label} />
          </GlassCircle>
          <ThemedText
            variant="caption"
            aria-hidden
            numberOfLines={1}
            style={[styles.caption, { color: labelContrast, textShadowColor: ink }]}
          >
            Импорт
          </ThemedText>
        </View>
        <PressScale
          to={0.9}
          haptic
          accessibilityRole="button"
          accessibilityLabel="Сделать снимок"
          onPress={() => onShoot(shutter.current)}
          style={[styles.ring, { borderColor: labelContrast }]}
        >
          <View style={styles.core}>
            <GlassFace />
          </View>
        </PressScale>
        <View style={styles.side}>
          <GlassCircle label="Сменить камеру" onPress={onFlip}>
            <FlipCameraIcon size={22} color={label} />
          </GlassCircle>
        </View>
      </View>
    </View>
  );
}

/** Lies under the buttons: the other camera and the gallery are the ways out. */
function FeedError({ text }: { text: string }) {
  const { ink, labelContrast: color } = useThemeColor();
  return (
    <View
      accessibilityRole="alert"
      accessibilityLiveRegion="polite"
      style={[styles.error, { backgroundColor: `${ink}CC` }]}
    >
      <ThemedText variant="bodyMedium" style={[styles.centred, { color }]}>
        Камера не открылась — похоже, она занята другим приложением
      </ThemedText>
      <ThemedText variant="caption" style={[styles.centred, { color }]}>
        {text}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  view: { flex: 1, justifyContent: 'flex-end' },
  controls: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: spacing.md,
  },
  side: { width: 76, alignItems: 'center' },
  /** Hangs below its circle, which stays level with the other two. */
  caption: { position: 'absolute', top: 56, textShadowRadius: 4 },
  ring: {
    width: 80,
    height: 80,
    borderWidth: 4,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  core: { width: 60, height: 60 },
  error: {
    ...StyleSheet.absoluteFill,
    justifyContent: 'center',
    gap: spacing.sm,
    padding: spacing.xl,
  },
  centred: { textAlign: 'center' },
});

/*
 * Shows the live camera picture with its controls over it: close, gallery import, shutter and
 * camera flip. The camera hands out its shutter through a ref, and a press on the ring passes the
 * ref's current value to the parent. The view holds no state of its own: the facing and the error
 * text come in as props, and presses go back out through callbacks. An error covers the picture,
 * but the buttons come later in the tree and stay on top.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { type Facing, LiveCamera, type Shutter } from '@/data/platform/camera';
import { paletteLight, radius, spacing, useThemeColor } from '@/design';
import { FlipCameraIcon, PhotoLibraryIcon } from '@/design/icons';
import { SpokenText } from '@/ui/spoken/SpokenText';
import { useReadFirst } from '@/ui/spoken/useReadFirst';
import { GlassCircle } from '../../primitives/GlassCircle';
import { GlassFace } from '../../primitives/GlassFace';
import { PressScale } from '../../primitives/PressScale';
import { ThemedText } from '../../primitives/ThemedText';
import { typesetSmall } from '../../typeset';
import { CloseCorner } from '../CloseCorner';

type Props = {
  facing: Facing;
  error: string | null;
  onFailure: () => void;
  onShoot: (shutter: Shutter | null) => void;
  onImport: () => void;
  onFlip: () => void;
  onClose: () => void;
};

export function CameraFeedView(props: Props) {
  const { facing, error, onFailure, onShoot, onImport, onFlip, onClose } = props;
  const { label } = useThemeColor();
  // Starts as null, and a press before the camera has filled it sends that null on, which is why
  // onShoot has to accept null.
  const shutter = useRef<Shutter>(null);

  return (
    <View style={styles.view}>
      <LiveCamera ref={shutter} facing={facing} onFailure={onFailure} />
      {error !== null && <FeedError text={error} />}
      <CloseCorner label="Закрыть камеру" onPress={onClose} />
      <View style={styles.controls}>
        <View style={styles.side}>
          <GlassCircle label="Выбрать из галереи" onPress={onImport}>
            <PhotoLibraryIcon size={22} color={label} />
          </GlassCircle>
          <ThemedText variant="caption" aria-hidden numberOfLines={1} style={styles.caption}>
            Импорт
          </ThemedText>
        </View>
        <PressScale
          ref={useReadFirst()}
          to={0.9}
          haptic
          accessibilityRole="button"
          accessibilityLabel="Сделать снимок"
          onPress={() => onShoot(shutter.current)}
          style={styles.ring}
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

/** Lies under the buttons: people can still switch cameras or open the gallery. */
function FeedError({ text }: { text: string }) {
  return (
    <View style={styles.error}>
      <SpokenText variant="bodyMedium" isAlert style={styles.errorText}>
        {typesetSmall(text)}
      </SpokenText>
    </View>
  );
}

// A viewfinder is dark in both schemes: the dark scheme's ink would flash white at night.
const { ink, labelContrast } = paletteLight;

/**
 * Both side columns are 76 wide, so space-between keeps the shutter in the middle although only
 * the left one has a caption. The ring is 80 with a border of 4, which leaves 72 inside; the core
 * of 60 then has a gap of 6 all round. The CC appended to ink is a hex alpha of 204/255, or 80%,
 * so ink has to be a six-digit hex colour.
 */
const styles = StyleSheet.create({
  view: { flex: 1, justifyContent: 'flex-end', backgroundColor: ink },
  controls: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: spacing.md,
  },
  side: { width: 76, alignItems: 'center' },
  /** Hangs below its button, which stays level with the other two. */
  caption: {
    position: 'absolute',
    top: 56,
    color: labelContrast,
    textShadowColor: ink,
    textShadowRadius: 4,
  },
  ring: {
    width: 80,
    height: 80,
    borderWidth: 4,
    borderColor: labelContrast,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  core: { width: 60, height: 60 },
  error: {
    ...StyleSheet.absoluteFill,
    justifyContent: 'center',
    padding: spacing.xl,
    backgroundColor: `${ink}CC`,
  },
  errorText: { textAlign: 'center', color: labelContrast },
});

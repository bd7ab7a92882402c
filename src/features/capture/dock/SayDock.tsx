/*
 * Draws a row that opens the chat, the composer, the camera or a voice recording, and fades away
 * while one of the latter is taking over. Its state lives in `useCapture`: the shared values
 * `voice` and `composer` drive the fade on the UI thread, while `active` switches touches off
 * through a normal render. The chat is reached by a route, the rest through the functions of that
 * hook.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import Animated, { interpolate, useAnimatedStyle } from 'react-native-reanimated';
import { radius, spacing, useThemeColor } from '@/design';
import { CameraIcon, MicIcon } from '@/design/icons';
import { DOCK_HEIGHT } from '@/ui/barMetrics';
import { useCapture } from '@/ui/capture';
import { Mascot } from '@/ui/mascot/Mascot';
import { GlassSurface } from '@/ui/primitives/GlassSurface';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';

/**
 * The row centres its buttons, so the mic has 5 points free above and below, the same as the
 * `paddingRight` of the dock. Its `hitSlop` of 5 on those sides reaches just to the edge, so
 * change these numbers together.
 */
const MIC_SIZE = DOCK_HEIGHT - 10;

/** The row above the tabs for telling Тамиро something: in writing, by a photo or by voice. */
export function SayDock({ width }: { width?: number }) {
  const palette = useThemeColor();
  const { openComposer, openCamera, holdToRecord, active, composer, voice } = useCapture();

  // Either value alone can hide the row; halfway through both, at 0.225 and 0.2, the opacity is
  // 0.5 × 0.5 = 0.25. The clamps matter: without them, both values at 1 would give about -1.22 ×
  // -1.5, and the product of two negatives would make the row visible again.
  const givingWay = useAnimatedStyle(() => ({
    opacity:
      interpolate(voice.get(), [0, 0.45], [1, 0], 'clamp') *
      interpolate(composer.get(), [0, 0.4], [1, 0], 'clamp'),
  }));

  // An opacity of 0 doesn't stop touches, so `active` has to. Otherwise `box-none` lets a touch
  // between the buttons through to what lies behind the row.
  return (
    <Animated.View
      pointerEvents={active ? 'none' : 'box-none'}
      style={[styles.dock, width === undefined ? styles.stretched : { width }, givingWay]}
    >
      <GlassSurface fill={palette.barFill} stroke={palette.barStroke} radius={radius.full} />
      <PressScale
        to={0.92}
        accessibilityRole="button"
        accessibilityLabel="Чат с Тамиро"
        hitSlop={6}
        // A double tap must not open a second chat.
        onPress={() => router.push('/chat', { dangerouslySingular: true })}
        style={[styles.round, styles.mascot]}
      >
        <View aria-hidden>
          <Mascot size={32} />
        </View>
      </PressScale>
      <PressScale
        to={0.99}
        accessibilityRole="button"
        accessibilityLabel="Спроси Тамиро"
        accessibilityHint="Напиши, что запомнить или что спросить"
        onPress={() => openComposer()}
        style={styles.field}
      >
        <ThemedText numberOfLines={1} style={{ color: palette.secondaryLabel }}>
          Спроси Тамиро…
        </ThemedText>
      </PressScale>
      <PressScale
        to={0.92}
        accessibilityRole="button"
        accessibilityLabel="Фото или скриншот"
        hitSlop={6}
        onPress={openCamera}
        style={[styles.round, styles.camera]}
      >
        <CameraIcon size={22} color={palette.label} />
      </PressScale>
      <PressScale
        to={0.92}
        accessibilityRole="button"
        accessibilityLabel="Сказать голосом"
        hitSlop={{ top: 5, bottom: 5, right: 5 }}
        onPress={holdToRecord}
        style={[styles.round, styles.mic, { backgroundColor: palette.accent }]}
      >
        <MicIcon size={22} color={palette.accentContrast} />
      </PressScale>
    </Animated.View>
  );
}

/**
 * The mascot, camera and mic have fixed sizes, and the field takes the width that they leave.
 */
const styles = StyleSheet.create({
  dock: {
    height: DOCK_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingLeft: spacing.sm,
    paddingRight: 5,
  },
  stretched: { alignSelf: 'stretch' },
  round: { alignItems: 'center', justifyContent: 'center', borderRadius: radius.full },
  mascot: { width: 38, height: 38 },
  field: {
    flex: 1,
    height: DOCK_HEIGHT,
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: radius.lg,
  },
  camera: { width: 40, height: 40 },
  mic: { width: MIC_SIZE, height: MIC_SIZE },
});

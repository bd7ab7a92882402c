/*
 * Shows the glass circles and pills over a gradient, since glass on a plain ground would have
 * little to show through it. The gradient is built from the glow of the accent chosen in the
 * preferences and from the theme's surface, so the ground changes with both.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { accentGlow, radius, useAppearance } from '@/design';
import { CloseIcon, FlipCameraIcon } from '@/design/icons';
import { GlassCircle } from '@/ui/primitives/GlassCircle';
import { GlassPill } from '@/ui/primitives/GlassPill';
import { Sample } from '../Sample';

export const title = 'Стекло';

export default function Glass() {
  const { palette, prefs } = useAppearance();
  // The first glow colour is split off so that the surface colour can go in second place: a glow
  // of A, B, C gives the gradient A, surface, B, C. With `end` at 1, 1 it runs from corner to
  // corner.
  const [first = '', ...rest] = accentGlow(prefs.accent);
  return (
    <LinearGradient
      colors={[first, palette.surface, ...rest]}
      end={{ x: 1, y: 1 }}
      style={{ padding: 16, gap: 16, borderRadius: radius.card }}
    >
      <Sample name="GlassCircle: 52, 44, disabled" row>
        <GlassCircle label="Закрыть">
          <CloseIcon size={20} color={palette.ink} />
        </GlassCircle>
        <GlassCircle label="Закрыть" size={44}>
          <CloseIcon size={20} color={palette.ink} />
        </GlassCircle>
        <GlassCircle label="Другая камера" disabled>
          <FlipCameraIcon size={20} color={palette.ink} />
        </GlassCircle>
      </Sample>
      <Sample name="GlassPill: обычная, strong, disabled, с иконкой" row>
        <GlassPill label="Отмена" accessibilityLabel="Отменить запись" />
        <GlassPill label="Отправить" accessibilityLabel="Отправить" strong />
        <GlassPill label="Из галереи" accessibilityLabel="Из галереи" disabled />
        <GlassPill accessibilityLabel="Другая камера">
          <FlipCameraIcon size={20} color={palette.ink} />
        </GlassPill>
      </Sample>
    </LinearGradient>
  );
}

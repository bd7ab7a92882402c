import { LinearGradient } from 'expo-linear-gradient';
import { useIsFocused } from 'expo-router';
import { StatusBar } from 'expo-status-bar';
import { StyleSheet } from 'react-native';
import {
  type SkyLook,
  skyFadeStops,
  skyLook,
  skyStops,
  useAppearance,
  useThemeColor,
} from '@/design';

/** The sky over a screen. The screen knows whose clock its hour comes from. */
export function useSky(hour: number): SkyLook {
  const { prefs, scheme, palette } = useAppearance();
  return skyLook(prefs.sky, hour, scheme, palette);
}

/** Lies under a screen's content, at its top. */
export function SkyBackdrop({ look, height }: { look: SkyLook; height: number }) {
  if (!look.gradient) return null;
  return (
    <>
      {look.dark && <LightStatusBar />}
      <LinearGradient
        {...skyStops(look.gradient)}
        style={[styles.band, { height }]}
        pointerEvents="none"
      />
    </>
  );
}

/** A screen that is covered stays mounted, and must leave the phone's clock to the one in front. */
function LightStatusBar() {
  return useIsFocused() && <StatusBar style="light" />;
}

type FadeProps = {
  look: SkyLook;
  /** Height of the whole sky. */
  band: number;
  /** Which slice of it this is. */
  top: number;
  height: number;
};

/** Lies over the top of a list, so that what scrolls up vanishes into the sky behind the header. */
export function SkyFade({ look, band, top, height }: FadeProps) {
  const { background } = useThemeColor();
  const gradient = look.gradient ?? ([background, background, background] as const);
  return (
    <LinearGradient
      {...skyFadeStops(gradient, band, top, top + height)}
      style={[styles.band, { height }]}
      pointerEvents="none"
    />
  );
}

const styles = StyleSheet.create({
  band: { position: 'absolute', top: 0, left: 0, right: 0, overflow: 'hidden' },
});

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

/** The sky above a screen. The screen decides in which time zone `hour` is. */
export function useSky(hour: number): SkyLook {
  const { prefs, scheme, palette } = useAppearance();
  return skyLook(prefs.sky, hour, scheme, palette);
}

/** Rendered behind a screen's content, at the top. */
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

/** Only for the visible screen: a covered one stays mounted, and must not change the status bar. */
function LightStatusBar() {
  return useIsFocused() && <StatusBar style="light" />;
}

type FadeProps = {
  look: SkyLook;
  /** Height of the whole sky. */
  band: number;
  /** Where in the sky this slice begins. */
  top: number;
  height: number;
};

/** Covers the top of a list, so that its rows vanish into the sky behind the header. */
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

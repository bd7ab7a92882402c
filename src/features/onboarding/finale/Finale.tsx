/*
 * Puts the closing controls over the year: shades first, then the pill and the two links. Story
 * time drives the fades, while `scene` decides what is laid out and mounted. The pill's own props
 * pass through untouched, and the shades and links borrow `u` and `rise` from them.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { ENTRY_CANVAS } from '@/design';
import { LINK_ROOM, StageLink } from '../overlay/StageLink';
import { Scene } from '../scenes';
import { CLEAR, out, SHADE, T } from '../stage';
import { MorphingPill, type PillProps } from './MorphingPill';

type Props = PillProps & {
  scene: number;
  onCode: () => void;
  onLogin: () => void;
};

/** The end of the film: the white pill founds a family, two links are for people who have one. */
export function Finale({ scene, onCode, onLogin, ...pill }: Props) {
  // Until then `display: 'none'` keeps the mounted controls away from touches and screen readers,
  // which opacity alone wouldn't do. The shades stay outside this view because they fade in on
  // their own time.
  const isPlaced = scene >= Scene.wayOn;
  return (
    <>
      <Shades u={pill.u} />
      <View pointerEvents="box-none" style={[StyleSheet.absoluteFill, !isPlaced && styles.unseen]}>
        {scene < Scene.end && (
          <Links u={pill.u} rise={pill.rise} onCode={onCode} onLogin={onLogin} />
        )}
        <MorphingPill {...pill} />
      </View>
    </>
  );
}

/** Dark edges, so that words can be read over the lit year. */
function Shades({ u }: { u: SharedValue<number> }) {
  // Fully dark at 16.2, before the pill starts to appear at 17.3.
  const style = useAnimatedStyle(() => ({ opacity: out(u.get(), 15.6, 16.2) }));
  return (
    <Animated.View style={[StyleSheet.absoluteFill, style]} pointerEvents="none">
      <LinearGradient
        colors={[`${ENTRY_CANVAS}F0`, `${ENTRY_CANVAS}CC`, CLEAR]}
        locations={[0, 0.62, 1]}
        style={styles.topShade}
      />
      <LinearGradient
        colors={[CLEAR, SHADE, SHADE]}
        locations={[0, 0.5, 1]}
        style={styles.bottomShade}
      />
    </Animated.View>
  );
}

type LinksProps = Pick<Props, 'u' | 'rise' | 'onCode' | 'onLogin'>;

function Links({ u, rise, onCode, onLogin }: LinksProps) {
  // The first factor brings the links in, the second takes them out as the pill begins to grow.
  // They unmount only at `Scene.end`, so the fade has time to be seen.
  const style = useAnimatedStyle(() => ({
    opacity: out(u.get(), 17.5, 17.9) * (1 - out(u.get(), T.form, T.form + 0.2)),
  }));
  // `rise` lifts the row by as much as the pill, which subtracts it from its top.
  return (
    <Animated.View style={[styles.links, { bottom: 18 - LINK_ROOM + rise }, style]}>
      <View style={styles.half}>
        <StageLink title="У меня есть код" onPress={onCode} />
      </View>
      <View style={styles.half}>
        <StageLink title="Войти" onPress={onLogin} />
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  topShade: { position: 'absolute', left: 0, right: 0, top: 0, height: 300 },
  bottomShade: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 460 },
  links: { position: 'absolute', left: 20, right: 20, flexDirection: 'row' },
  half: { flex: 1 },
  unseen: { display: 'none' },
});

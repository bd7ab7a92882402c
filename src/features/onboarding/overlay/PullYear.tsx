import { StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { type SharedValue, useSharedValue } from 'react-native-reanimated';
import { ENTRY_CANVAS } from '@/design';
import { LEV, WHITE } from '../stage';
import { Cell } from '../year/Cell';
import { Field } from '../year/Field';
import { LANDINGS } from '../year/landings';
import type { World } from '../year/world';
import { LIT_TIME, zoomOf } from './pull';
import type { SkipPull } from './useSkipPull';
import type { Tilt } from './useTilt';

type Props = { pull: SkipPull; world: World; tilt: Tilt; frame: ViewStyle };

/** Under the film while it shrinks. */
export function PullYearBehind({ pull, ...year }: Props) {
  return (
    <Animated.View style={[StyleSheet.absoluteFill, pull.follow]}>
      <SameYear {...year} time={pull.yearTime} />
    </Animated.View>
  );
}

/** Covers the film's leap to its end with the picture that showed last, and fades away. */
export function PullYearAbove({ pull, ...year }: Props) {
  const atRest = useSharedValue(LIT_TIME);
  return (
    // As one picture: a phone would otherwise fade each day by itself, and the year would darken.
    <Animated.View
      needsOffscreenAlphaCompositing
      style={[StyleSheet.absoluteFill, styles.ground, pull.above]}
    >
      <SameYear {...year} time={atRest} />
    </Animated.View>
  );
}

type YearProps = Omit<Props, 'pull'> & { time: SharedValue<number> };

function SameYear({ world, time, tilt, frame }: YearProps) {
  const { tx, ty, pitch } = world;
  return (
    <View style={frame}>
      <Field world={world} u={time} zoom={zoomOf} tilt={tilt}>
        {LANDINGS.map(({ text, col, row }) => (
          <Cell key={text} world={world} x={tx + col * pitch} y={ty + row * pitch} color={WHITE} />
        ))}
        <Cell world={world} x={tx} y={ty} color={LEV} />
      </Field>
    </View>
  );
}

const styles = StyleSheet.create({ ground: { backgroundColor: ENTRY_CANVAS } });

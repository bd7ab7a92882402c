/*
 * Draws the skip's own year: a white cell for each landing and, last and so on top, one in `LEV`
 * at the world's target. `pull.follow` shows and shifts this layer while the film shrinks, and
 * `pull.yearTime` drives the field's zoom.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { LEV, WHITE } from '../stage';
import { Cell } from '../year/Cell';
import { Field } from '../year/Field';
import { LANDINGS } from '../year/landings';
import type { World } from '../year/world';
import { zoomOf } from './pull';
import type { SkipPull } from './useSkipPull';
import type { Tilt } from './useTilt';

type Props = { pull: SkipPull; world: World; tilt: Tilt; frame: ViewStyle };

/** The year under the film, visible while a skip shrinks the film into its day. */
export function PullYear({ pull, world, tilt, frame }: Props) {
  const { tx, ty, pitch } = world;
  // The shift in `pull.follow` is in screen points, so it stays outside any scaling in `frame`.
  return (
    <Animated.View style={[StyleSheet.absoluteFill, pull.follow]}>
      <View style={frame}>
        <Field world={world} u={pull.yearTime} zoom={zoomOf} tilt={tilt} isLit>
          {LANDINGS.map(({ text, col, row }) => (
            <Cell
              key={text}
              world={world}
              x={tx + col * pitch}
              y={ty + row * pitch}
              color={WHITE}
            />
          ))}
          <Cell world={world} x={tx} y={ty} color={LEV} />
        </Field>
      </View>
    </Animated.View>
  );
}

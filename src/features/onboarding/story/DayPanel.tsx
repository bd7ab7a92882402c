import { StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { InTurn } from '../InTurn';
import { ease, LEV, out, type Stage, T } from '../stage';
import type { World } from '../year/world';
import { DayRow } from './DayRow';
import { DAY_ROWS } from './rows';
import type { DayStory } from './useDayStory';

type Props = {
  /** Story time in seconds. */
  u: SharedValue<number>;
  stage: Stage;
  world: World;
  /** Zoom of the year at a story time. 1 is its normal size. */
  zoom: (u: number) => number;
  story: DayStory;
  feet: SharedValue<number>;
};

/** The day that the taps fill. When the year appears, the day shrinks to one of its cells. */
export function DayPanel({ u, stage: { W, H }, world, zoom, story, feet }: Props) {
  const panelStyle = useAnimatedStyle(() => {
    const now = u.get();
    if (now < T.year) return { left: 0, top: 0, width: W, height: H };
    const side = world.cell * zoom(now);
    const width = Math.min(side, W);
    const height = Math.min(side, H);
    const k = ease(now, T.year, T.yearEnd);
    return {
      left: (W - width) / 2 + (world.tx - W / 2) * k,
      top: (H - height) / 2 + (world.ty - H / 2) * k,
      width,
      height,
      borderRadius: Math.min(width, height) * 0.32 * Math.min(1, 3 * k),
      backgroundColor: LEV,
    };
  });
  const rowsStyle = useAnimatedStyle(() => ({ opacity: 1 - out(u.get(), T.year, T.year + 0.35) }));

  return (
    <Animated.View style={[styles.panel, panelStyle]}>
      <Animated.View style={[{ width: W, height: H }, rowsStyle]}>
        <InTurn>
          {DAY_ROWS.map((Content, number) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: the rows are constant, and their index is their id.
            <DayRow key={number} number={number} story={story} feet={feet}>
              <Content />
            </DayRow>
          ))}
        </InTurn>
      </Animated.View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ panel: { position: 'absolute', overflow: 'hidden' } });

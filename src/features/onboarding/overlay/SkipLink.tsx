import { StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { QuietAction } from '@/ui/primitives/QuietAction';
import { EntryStageTheme } from '@/ui/stage/EntryStageTheme';
import { out, T } from '../stage';

/** Around the words, for a finger. */
const ROOM = 12;

type Props = {
  /** The story's time. */
  u: SharedValue<number>;
  top: number;
  onPress: () => void;
};

export function SkipLink({ u, top, onPress }: Props) {
  const style = useAnimatedStyle(() => ({ opacity: 1 - out(u.get(), T.yearEnd, T.yearEnd + 0.3) }));
  return (
    <Animated.View style={[styles.link, { top: top - ROOM }, style]}>
      <EntryStageTheme>
        <QuietAction title="Пропустить" onPress={onPress} />
      </EntryStageTheme>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ link: { position: 'absolute', right: 20 - ROOM } });

/*
 * Lists the levels as a radio group and passes a choice straight to the parent, which owns the
 * current level.
 */
import { StyleSheet, View } from 'react-native';
import { PROACTIVE_LEVELS, type ProactiveLevel } from '@/contracts/proactiveLevels';
import { spacing } from '@/design';
import { Appear } from '@/ui/screen/Appear';
import { StatusLine } from '@/ui/settings/form';
import { LevelTile } from './LevelTile';

type Props = {
  /** Null if the member has a custom mix. */
  level: ProactiveLevel | null;
  onSelect: (level: ProactiveLevel) => void;
};

/**
 * Null equals no level, so no tile is selected and the line below explains why.
 */
export const ProactiveLevels = ({ level, onSelect }: Props) => (
  <Appear layout={false} index={1} style={styles.levels}>
    <View accessibilityRole="radiogroup" accessibilityLabel="Как часто" style={styles.tiles}>
      {PROACTIVE_LEVELS.map((one) => (
        <LevelTile key={one} level={one} selected={one === level} onSelect={onSelect} />
      ))}
    </View>
    {level === null && (
      <StatusLine>Свои настройки — выбери уровень, чтобы вернуть готовый набор</StatusLine>
    )}
  </Appear>
);

/**
 * Wrapping lets the tiles' minimum width take effect: at a font scale of 1.5, three tiles need 387
 * and can't share a row of 360.
 */
const styles = StyleSheet.create({
  levels: { gap: spacing.sm },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});

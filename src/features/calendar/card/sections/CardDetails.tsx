/*
 * Shows the place and the description of a record, each in a row with its icon.
 */
import { StyleSheet, View } from 'react-native';
import type { CalendarEntry } from '@/contracts/calendar';
import { useThemeColor } from '@/design';
import { NoteIcon, PlaceIcon } from '@/design/icons';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { GroupCard } from '@/ui/sheet/kit/GroupCard';
import { MARK_SIZE, rowStyles } from './rowStyles';

export function CardDetails({ entry: { location, description } }: { entry: CalendarEntry }) {
  // Null and an empty string are treated alike. Without this return, a card with no rows would be
  // drawn.
  if (!location && !description) return null;
  return (
    <GroupCard>
      {location ? <DetailLine Icon={PlaceIcon} text={location} /> : null}
      {description ? <DetailLine Icon={NoteIcon} text={description} /> : null}
    </GroupCard>
  );
}

function DetailLine({ Icon, text }: { Icon: typeof NoteIcon; text: string }) {
  const { sage, label } = useThemeColor();
  return (
    <View style={rowStyles.row}>
      <View style={[rowStyles.mark, styles.tile, { backgroundColor: sage }]}>
        <Icon size={18} color={label} />
      </View>
      <ThemedText selectable style={rowStyles.text}>
        {text}
      </ThemedText>
    </View>
  );
}

/**
 * The row centres its children, so `alignSelf` keeps the icon beside the first lines of a long
 * text. With the width from `rowStyles.mark`, the tile is a square of 32.
 */
const styles = StyleSheet.create({
  tile: { height: MARK_SIZE, borderRadius: 10, alignSelf: 'flex-start' },
});

/*
 * Picks the icons for a record from two independent traits, repeating and private. Each mark
 * renders nothing when its trait is absent, so it can also be used alone.
 */
import { StyleSheet, View } from 'react-native';
import { LockIcon, RepeatIcon } from '@/design/icons';
import { isPrivate, isRepeating, type MarkedRecord } from './recordTraits';

type Props = { entry: MarkedRecord; color: string; size?: number };

export const RepeatMark = ({ entry, color, size = 13 }: Props) =>
  isRepeating(entry) ? <RepeatIcon size={size} color={color} /> : null;

export const PrivateMark = ({ entry, color, size = 13 }: Props) =>
  isPrivate(entry) ? <LockIcon size={size} color={color} /> : null;

/** The little icons after a record's title. */
export function RecordMarks(props: Props) {
  // A record with neither trait also ends here, and `RepeatMark` gives null. The wrapping view is
  // needed only for the gap between two icons.
  if (!isPrivate(props.entry)) return <RepeatMark {...props} />;
  if (!isRepeating(props.entry)) return <PrivateMark {...props} />;
  return (
    <View style={styles.both}>
      <RepeatMark {...props} />
      <PrivateMark {...props} />
    </View>
  );
}

const styles = StyleSheet.create({ both: { flexDirection: 'row', gap: 4 } });

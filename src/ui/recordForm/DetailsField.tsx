import { StyleSheet, View } from 'react-native';
import { MAX_EVENT_DESCRIPTION_LENGTH, MAX_EVENT_FIELD_LENGTH } from '@/contracts/constants';
import type { ReminderValue } from '@/contracts/reminders';
import { useThemeColor } from '@/design';
import { NoteIcon, PlaceIcon } from '@/design/icons';
import { reminderStartMinute } from '@/time/recordForm/reminderReach';
import type { WallTime } from '@/time/recordForm/wallTime';
import { RoomLine } from '@/ui/fields/RoomLine';
import { roomLeft } from '@/ui/fields/roomLeft';
import { DetailRow } from './pieces/DetailRow';
import { formStyles } from './pieces/formStyles';
import { DetailInput } from './pieces/inputs';
import { type ReminderCause, ReminderChips } from './reminders/ReminderChips';

type Props = {
  isTask: boolean;
  location: string;
  note: string;
  /** Set where notes are limited to less than a record's usual length. */
  noteLimit?: number;
  reminders: readonly ReminderValue[];
  /** The reminders are the member's defaults, not chosen for this record. */
  remindersInherited: boolean;
  time: WallTime | null;
  dated: boolean;
  startsAt: Date | null;
  onLocation: (text: string) => void;
  onNote: (text: string) => void;
  onReminders: (reminders: ReminderValue[], cause: ReminderCause) => void;
  /** For a member who may not edit the note. */
  remindersOnly?: boolean;
};

/** The place, the reminders and the note in one block. */
export function DetailsField(props: Props) {
  const { tabActiveFill, secondaryLabel } = useThemeColor();
  const { noteLimit = MAX_EVENT_DESCRIPTION_LENGTH } = props;
  const room = roomLeft(props.note, noteLimit);
  return (
    <View style={[formStyles.block, { backgroundColor: tabActiveFill }]}>
      {!props.isTask && (
        <DetailRow icon={<PlaceIcon size={20} color={secondaryLabel} />}>
          <DetailInput
            value={props.location}
            onChangeText={props.onLocation}
            placeholder="Где"
            accessibilityLabel="Место"
            maxLength={MAX_EVENT_FIELD_LENGTH}
          />
        </DetailRow>
      )}
      {props.dated && (
        <ReminderChips
          reminders={props.reminders}
          onChange={props.onReminders}
          startMinute={reminderStartMinute(props.time)}
          // A record without a time has no start that a reminder could be late for.
          startsAt={props.time && props.startsAt}
          inherited={props.remindersInherited}
        />
      )}
      {!props.remindersOnly && (
        <DetailRow align="top" icon={<NoteIcon size={20} color={secondaryLabel} />}>
          <DetailInput
            multiline
            value={props.note}
            onChangeText={props.onNote}
            placeholder="Заметка"
            accessibilityLabel="Заметка"
            maxLength={noteLimit}
          />
          {room && <RoomLine style={styles.room}>{room}</RoomLine>}
        </DetailRow>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ room: { marginTop: -8, paddingBottom: 14 } });

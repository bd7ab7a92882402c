/*
 * Turns an answer payload into one of four faces: plain text, an agenda of events, time slots or
 * notes. answerView prepares the wording and the lists for the zone from useZoneHere, and Answer
 * picks the components by the kind of the view. Pressing a note leaves the chat through
 * openFromChat, with an id that comes from the payload and not from the view.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { AnswerPayload } from '@/contracts/chat/answers';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { fontFamily, radius, spacing, text, useThemeColor } from '@/design';
import { type AnswerView, answerView } from '@/time/answerView';
import { PressScale } from '@/ui/primitives/PressScale';
import { AssistantText, AssistantTurn, type EntryProps, openFromChat } from '../../turn';
import { Agenda } from './Agenda';

/**
 * Extracts the member of the AnswerView union with this kind, so that the props of Slots follow
 * the view's own type.
 */
type ViewOf<Kind extends AnswerView['kind']> = Extract<AnswerView, { kind: Kind }>;

/** What Тамиро found in the calendar or the notes. */
export function AnswerEntry({ entry, start }: EntryProps<'answer'>) {
  return (
    <AssistantTurn start={start}>
      <Answer payload={entry.payload} />
    </AssistantTurn>
  );
}

function Answer({ payload }: { payload: AnswerPayload }) {
  // The zone hook runs before the switch, so it is called on every render whatever the kind is.
  const view = answerView(payload, useZoneHere());
  switch (view.kind) {
    case 'message':
      return <AssistantText>{view.text}</AssistantText>;
    case 'events':
      return <Agenda events={view} />;
    // A notice replaces the heading and gets no added colon. Tiles and agenda don't depend on each
    // other: with no slots but some events, the agenda directly follows the text.
    case 'slots':
      return (
        <>
          <AssistantText>{view.notice ?? `${view.head}:`}</AssistantText>
          {view.slots.length > 0 && <Slots slots={view.slots} />}
          {view.events && <Agenda events={view.events} />}
        </>
      );
    case 'notes':
      // Ids are matched by index, so view.notes must keep the order of payload.notes: the second
      // tile opens payload.notes[1]. Filtering or sorting only one of the lists would open the
      // wrong note.
      return (
        <>
          <AssistantText>{`${view.head}:`}</AssistantText>
          <View style={styles.notes}>
            {view.notes.map(({ key, ...note }, index) => (
              <NoteTile key={key} noteId={payload.notes[index]?.id} {...note} />
            ))}
          </View>
        </>
      );
  }
}

function Slots({ slots }: Pick<ViewOf<'slots'>, 'slots'>) {
  const { surface, label, secondaryLabel } = useThemeColor();
  return (
    // Screen readers say all slots at one stop.
    <View accessible style={styles.slots}>
      {slots.map(({ key, date, time }) => (
        <View key={key} style={[styles.tile, { backgroundColor: surface }]}>
          <Text style={[styles.slotDate, { color: secondaryLabel }]}>{date}</Text>
          <Text style={[styles.slotTime, { color: label }]}>{time}</Text>
        </View>
      ))}
    </View>
  );
}

type NoteProps = { noteId: string | undefined; snippet: string; date: string };

/**
 * Without an id the tile is disabled, and the empty fallback in the link just satisfies the type.
 * The id is encoded so that characters such as & can't split the query.
 */
function NoteTile({ noteId, snippet, date }: NoteProps) {
  const { surface, label, tertiaryLabel } = useThemeColor();
  return (
    <PressScale
      to={0.98}
      accessibilityRole="button"
      accessibilityLabel={`Заметка: ${snippet}`}
      accessibilityHint="Открыть заметку"
      disabled={!noteId}
      onPress={() => openFromChat(`/compose?mode=note&noteId=${encodeURIComponent(noteId ?? '')}`)}
      style={[styles.tile, { backgroundColor: surface }]}
    >
      <Text numberOfLines={3} style={[text.bodyMedium, { color: label }]}>
        {snippet}
      </Text>
      <Text style={[styles.noteDate, { color: tertiaryLabel }]}>{date}</Text>
    </PressScale>
  );
}

const styles = StyleSheet.create({
  slots: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  notes: { gap: spacing.sm },
  tile: {
    gap: 2,
    paddingVertical: 12,
    paddingHorizontal: 14,
    borderRadius: radius.card,
    borderCurve: 'continuous',
  },
  slotDate: { fontSize: 12, lineHeight: 16, fontFamily: fontFamily.textBold },
  slotTime: {
    fontSize: 17,
    lineHeight: 22,
    fontFamily: fontFamily.display,
    fontVariant: ['tabular-nums'],
  },
  noteDate: { fontSize: 12, lineHeight: 16, fontFamily: fontFamily.text },
});

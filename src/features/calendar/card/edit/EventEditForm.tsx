/*
 * Puts the edit form together: a header with the cancel and visibility pills, the fields, and a
 * footer that holds either the save button or a question about the series. `useEventEdit` supplies
 * the edits and the save; the values shown are derived from `editing` at render, and changes go
 * back through `edit`. While `question` is set, the scope choice takes the button's place and
 * calls the same `save` with the chosen scope.
 */
import { Keyboard, StyleSheet, View } from 'react-native';
import type { CalendarEntryDetail } from '@/contracts/calendar';
import { spacing } from '@/design';
import { useIsNew } from '@/ui/fields/useIsNew';
import { Button } from '@/ui/primitives/Button';
import { FormError, TitleInput, VisibilityPill } from '@/ui/recordForm';
import type { FormMembers } from '@/ui/recordForm/members';
import { Unfolded } from '@/ui/recordForm/pieces/FieldScroll';
import { useWayBack } from '@/ui/screen/useWayBack';
import { CARD_GUTTER, CardShell } from '../CardShell';
import { EditFields } from './EditFields';
import { EditHeader } from './EditHeader';
import { draftOf, lockTapped, selfIdOf } from './editDraft';
import { SeriesScopeChoice } from './SeriesScopeChoice';
import { useEventEdit } from './useEventEdit';

type Props = {
  entry: CalendarEntryDetail;
  members: FormMembers;
  timeZone: string;
  onDone: () => void;
};

/** Replaces the card until the edit is saved or cancelled. */
export function EventEditForm({ entry, members, timeZone, onDone }: Props) {
  const form = useEventEdit(entry, members, timeZone, onDone);
  const { editing, edit, question, isSaving, message } = form;
  const { title, onlyMine } = draftOf(editing);
  // Null for anyone but the author, which hides the visibility pill.
  const selfId = selfIdOf(editing);
  const isNew = useIsNew();
  // Keeps touches away from the pill and the fields while they stay mounted and look the same. It
  // holds while the form is new, so that a tap meant for the card it replaces doesn't land on a
  // field, and during a save, so that the draft isn't changed by touch meanwhile.
  const deaf = (isNew || isSaving) && styles.deaf;

  // Going back takes one step at a time: nothing happens during a save, an open question returns
  // to the fields, and otherwise the form closes without saving.
  useWayBack(() => {
    if (isSaving) return;
    if (question) form.backToEditing();
    else onDone();
  });

  return (
    <CardShell
      header={
        <EditHeader saving={isSaving} isAsking={question !== null} onCancel={onDone}>
          {selfId !== null && (
            <View collapsable={false} style={deaf}>
              <VisibilityPill onlyMine={onlyMine} onChange={(isOn) => edit(lockTapped(isOn))} />
            </View>
          )}
        </EditHeader>
      }
      footer={
        question ? (
          <SeriesScopeChoice
            question={question}
            saving={isSaving}
            onPick={form.save}
            onBack={form.backToEditing}
          />
        ) : (
          <Button
            large
            title="Сохранить"
            loading={isSaving}
            disabled={title.trim() === ''}
            onPress={() => form.save()}
          />
        )
      }
    >
      <View collapsable={false} style={[styles.form, deaf]}>
        <TitleInput
          accessibilityLabel="Название"
          placeholder="Название"
          value={title}
          onChangeText={(text) => edit({ title: text })}
          multiline
          blurOnSubmit
          // Without a handler, the browser also inserts a new line.
          onSubmitEditing={Keyboard.dismiss}
          returnKeyType="done"
          readOnly={isSaving}
        />
        <EditFields editing={editing} members={members} onEdit={edit} />
        {message !== null && (
          // Scrolled into view, because the button would seem to do nothing otherwise.
          <Unfolded key={message}>
            <View style={styles.error}>
              <FormError message={message} />
            </View>
          </Unfolded>
        )}
      </View>
    </CardShell>
  );
}

const styles = StyleSheet.create({
  form: { paddingHorizontal: CARD_GUTTER, gap: spacing.md },
  error: { paddingBottom: spacing.md },
  deaf: { pointerEvents: 'none' },
});

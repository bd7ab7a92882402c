/*
 * Shows the form that corrects one record of a proposed card, with chips to switch between the
 * records. The draft belongs to the caller and is changed through `setForm`; only the validation
 * error is kept here. Edits from the title and the fields go through `patch`, and saving turns the
 * draft into a request with `fillFromDraft`, or shows why it can't. The reminders on display are
 * worked out from the draft on each render, while the draft keeps the member's own list.
 */
import { type Dispatch, type SetStateAction, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { CardPayload, CardRecord } from '@/contracts/chat/cards';
import type { CardRecordFill } from '@/contracts/chat/deliveryActions';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { fontFamily, spacing, text, useThemeColor } from '@/design';
import { useMinute } from '@/time/useNow';
import { Button } from '@/ui/primitives/Button';
import { Press } from '@/ui/primitives/Press';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { FormError, TitleInput } from '@/ui/recordForm';
import type { FormMembers } from '@/ui/recordForm/members';
import { ChatCard, sharedStyles, useAnswerStop } from '../../../turn';
import { RecordChips } from '../RecordChips';
import { FillFields } from './FillFields';
import { type FillDraft, type FillForm, fillFormOf, fillFromDraft, remindersOf } from './fillDraft';

type Props = {
  /** The card with its fillable records only. */
  payload: CardPayload;
  record: CardRecord;
  draft: FillDraft;
  setForm: Dispatch<SetStateAction<FillForm | null>>;
  members: FormMembers;
  pending: boolean;
  /**
   * Comes from the caller, and is shown only while the form has no error of its own.
   */
  error: string | null;
  onSave: (recordIndex: number, fill: CardRecordFill) => void;
  onSayInWords: () => void;
  onCancel: () => void;
};

/** Replaces the card while one of its records is corrected by hand. */
export function RecordFillForm(props: Props) {
  const { payload, record, draft, setForm, members, pending, error } = props;
  const { onSave, onSayInWords, onCancel } = props;
  const [ownError, setOwnError] = useState<string | null>(null);
  const isEvent = record.recordType === 'EVENT';
  const now = useMinute();
  // The draft, the fields and the saving must share this zone. With different ones, 9:00 on the
  // form would be saved as another moment.
  const here = useZoneHere();
  const { ref } = useAnswerStop();

  const patch = (change: Partial<FillDraft>) => {
    // Merges into the state that the setter passes, not into the `draft` of this render, which may
    // be older. A form that was closed in the meantime is null and stays null, so a late change
    // can't reopen it.
    setForm((form) => form && { ...form, draft: { ...form.draft, ...change } });
    setOwnError(null);
  };

  const turnTo = (other: CardRecord) => {
    // Starts again from the card's values, so unsaved edits to the previous record are dropped.
    // When `record` follows the new index, the `key` on `FillFields` changes and mounts the fields
    // afresh.
    setForm(fillFormOf(other, payload, here));
    setOwnError(null);
  };

  const save = () => {
    // Reminders are judged by the clock at the moment of the press, not by the `now` of the last
    // render.
    const result = fillFromDraft(draft, record, payload, { now: new Date(), here });
    // Null on success, which also clears an earlier refusal.
    setOwnError(result.error);
    if (result.fill) onSave(record.recordIndex, result.fill);
  };

  return (
    <ChatCard>
      <ThemedText ref={ref} variant="eyebrow" accessibilityRole="header">
        ПРАВКА
      </ThemedText>
      <RecordChips
        records={payload.records}
        selected={record.recordIndex}
        disabled={pending}
        onSelect={turnTo}
      />
      <TitleInput
        accessibilityLabel="Название"
        placeholder="Название"
        value={draft.title}
        onChangeText={(title) => patch({ title })}
        multiline={!isEvent}
        readOnly={pending}
        style={styles.title}
      />
      <FillFields
        key={record.recordIndex}
        draft={draft}
        patch={patch}
        pending={pending}
        isEvent={isEvent}
        dayLocked={record.recurrence !== null}
        members={members}
        reminders={remindersOf(draft, record, payload, { now, here })}
        timeZone={here}
      />
      <FormError message={ownError ?? error} />
      <View style={styles.buttons}>
        <Button
          title="Сохранить"
          loading={pending}
          disabled={draft.title.trim() === ''}
          onPress={save}
          style={[sharedStyles.flex, styles.button]}
        />
        <Button
          title="Отмена"
          variant="soft"
          disabled={pending}
          onPress={onCancel}
          style={styles.button}
        />
      </View>
      <SayInWordsLink pending={pending} onPress={onSayInWords} />
    </ChatCard>
  );
}

function SayInWordsLink({ pending, onPress }: { pending: boolean; onPress: () => void }) {
  const { secondaryLabel } = useThemeColor();
  return (
    <Press
      accessibilityRole="button"
      accessibilityLabel="Сказать словами"
      disabled={pending}
      onPress={onPress}
      style={[styles.link, pending && styles.dimmed]}
    >
      <Text style={[styles.linkText, { color: secondaryLabel }]}>
        Или скажи словами, что поправить
      </Text>
    </Press>
  );
}

const styles = StyleSheet.create({
  title: { fontSize: 22, lineHeight: 28, letterSpacing: -0.5 },
  buttons: { flexDirection: 'row', gap: spacing.sm },
  button: { paddingHorizontal: spacing.md },
  link: { minHeight: 44, marginVertical: -8, justifyContent: 'center' },
  dimmed: { opacity: 0.5 },
  linkText: {
    ...text.subhead,
    fontFamily: fontFamily.textSemi,
    textAlign: 'center',
    textDecorationLine: 'underline',
  },
});

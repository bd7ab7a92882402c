/*
 * The inputs of the memory sheet: the kind, the name and text, and the member concerned. The draft
 * lives with the parent; each control shows a part of it and reports just the field it changes.
 * The kind steers the others through kindWords, which decides whether there is a name input and
 * how the fields and the heading are worded.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { MEMORY_LABEL_LIMIT, MEMORY_TEXT_LIMIT } from '@/contracts/constants';
import type { FamilyMember } from '@/contracts/members';
import { memberColorByKey, memberPalette, spacing } from '@/design';
import type { InputRef } from '@/ui/fields/BareInput';
import { useFocusAfterEnter } from '@/ui/fields/useFocusAfterEnter';
import { ActionChip, SheetInput } from '@/ui/sheet/kit';
import { useWebAutoHeight } from '@/ui/useWebAutoHeight';
import { ChipBlock } from '../../ChipBlock';
import { ColorDot } from '../ColorDot';
import { kindWords, MEMORY_KINDS, type MemoryDraft } from './memoryDraft';

/**
 * The receiver merges `change` into the draft, so fields that are left out keep their value.
 */
type Props = { draft: MemoryDraft; onChange: (change: Partial<MemoryDraft>) => void };

/**
 * Only `kind` changes here. A name typed for a person stays in the draft while «Сведение» is
 * selected, and is there again after a switch to a place; toldIn leaves it out when a fact is
 * saved.
 */
export function KindChips({ draft, onChange }: Props) {
  return (
    <ChipBlock>
      {MEMORY_KINDS.map((kind) => (
        <ActionChip
          key={kind}
          label={kindWords(kind).label}
          accessibilityRole="radio"
          active={kind === draft.kind}
          onPress={() => onChange({ kind })}
        />
      ))}
    </ChipBlock>
  );
}

type FieldsProps = Props & { readOnly: boolean; takesFocus: boolean };

export function DraftFields({ draft, onChange, readOnly, takesFocus }: FieldsProps) {
  // `name` is undefined for a fact, which leaves only the text input.
  const { name, placeholder } = kindWords(draft.kind);
  const textInput = useRef<InputRef>(null);
  const autoHeight = useWebAutoHeight();
  // Set at the first focus of the name input and not reset. From then on the text no longer asks
  // for the focus, which could otherwise be taken from somebody already typing a name.
  const [isNaming, setNaming] = useState(false);
  useFocusAfterEnter(textInput, takesFocus && !isNaming);

  // Return in the name input moves on to the text. `blurOnSubmit` is off so that the name doesn't
  // give up the focus, and with it the keyboard, before the text has it.
  return (
    <View style={styles.group}>
      {name && (
        <SheetInput
          accessibilityLabel={name.spoken}
          placeholder={name.placeholder}
          maxLength={MEMORY_LABEL_LIMIT}
          autoCapitalize={draft.kind === 'PERSON' ? 'words' : 'sentences'}
          returnKeyType="next"
          blurOnSubmit={false}
          value={draft.label}
          readOnly={readOnly}
          onChangeText={(label) => onChange({ label })}
          onFocus={() => setNaming(true)}
          onSubmitEditing={() => textInput.current?.focus()}
        />
      )}
      <SheetInput
        {...autoHeight.input}
        ref={textInput}
        accessibilityLabel="Что запомнить"
        placeholder={placeholder}
        maxLength={MEMORY_TEXT_LIMIT}
        multiline
        value={draft.text}
        readOnly={readOnly}
        onChangeText={(text) => onChange({ text })}
        style={[styles.text, autoHeight.style]}
      />
    </View>
  );
}

/**
 * The chips work as one radio group in which no member means the whole family. Pressing the
 * selected member again also returns to the family, by sending null.
 */
export function SubjectChips({
  draft,
  onChange,
  members,
}: Props & { members: readonly FamilyMember[] }) {
  // Judged by the missing name and not by the kind itself, so a kind unknown to kindWords is
  // worded as a fact too.
  const isFact = !kindWords(draft.kind).name;
  // Facts about somebody who has left belong to the whole family, as in the list.
  const chosen = members.find(({ id }) => id === draft.subjectMemberId)?.id;

  // If the member has left, the family chip is active although the draft still holds the old id.
  // Nothing is rewritten until a chip is pressed, so correcting only the text of such an item
  // doesn't send a new subject.
  return (
    <ChipBlock heading={isFact ? 'О ком' : 'Чей'}>
      <ActionChip
        label={isFact ? 'Вся семья' : 'Всей семьи'}
        accessibilityRole="radio"
        active={!chosen}
        onPress={() => onChange({ subjectMemberId: null })}
      />
      {members.map(({ id, displayName, colorKey }) => (
        <ActionChip
          key={id}
          label={displayName}
          icon={() => <ColorDot size={12} color={memberColorByKey(memberPalette, colorKey)} />}
          accessibilityRole="radio"
          active={id === chosen}
          onPress={() => onChange({ subjectMemberId: id === chosen ? null : id })}
        />
      ))}
    </ChipBlock>
  );
}

/**
 * The text starts at four lines: 4 × 22 + 2 × 14 = 116 would be needed to show them with padding,
 * while the minimum of 88 leaves 60 for the words, a little under three lines.
 */
const styles = StyleSheet.create({
  group: { gap: spacing.sm },
  text: {
    height: 'auto',
    minHeight: 88,
    paddingVertical: 14,
    lineHeight: 22,
    textAlignVertical: 'top',
  },
});

/*
 * Lets somebody write a new memory item, or correct or delete an existing one. The outer component
 * turns the sheet state into a mounted body, and the body joins the draft of useMemoryDraft with
 * the requests of useMemoryCommands. Fields report their edits through `change`; saving hands what
 * toldIn accepts to `remember` or `correct`. `onClose` reaches both the sheet and the commands, so
 * closing by hand and closing after a request end in the same state change.
 */
import { StyleSheet, View } from 'react-native';
import type { FamilyMember } from '@/contracts/members';
import { spacing } from '@/design';
import { Button } from '@/ui/primitives/Button';
import { ArmedTrash, SheetCaption, VisibilityChip } from '@/ui/sheet/kit';
import { Sheet } from '@/ui/sheet/Sheet';
import { useSheetBody } from '@/ui/sheet/useSheetBody';
import { type MemoryMetaContext, memoryMeta } from '../memoryWording';
import { DraftFields, KindChips, SubjectChips } from './draftFields';
import { kindWords, type MemorySheetTarget, toldIn } from './memoryDraft';
import { useMemoryCommands } from './useMemoryCommands';
import { useMemoryDraft } from './useMemoryDraft';
import type { MemorySheetState } from './useMemorySheet';

type Context = { members: readonly FamilyMember[]; viewer: FamilyMember; meta: MemoryMetaContext };

/** Adds something to the memory, corrects it, or makes Тамиро forget it. */
export function MemorySheet({ sheet, ...context }: Context & { sheet: MemorySheetState }) {
  // The body is drawn from `shown` and not from `sheet.target`, which `close` sets to null at
  // once. A different `key` remounts the body, so its draft and request state start anew.
  const { shown, key, visible } = useSheetBody(sheet.target);
  return (
    shown && (
      <MemorySheetBody
        key={key}
        {...context}
        target={shown}
        visible={visible}
        onClose={sheet.close}
      />
    )
  );
}

type BodyProps = Context & { target: MemorySheetTarget; visible: boolean; onClose: () => void };

function MemorySheetBody({ target, visible, onClose, members, viewer, meta }: BodyProps) {
  // The default visibility matters only for a new item with no waiting draft; an existing item
  // brings its own.
  const written = useMemoryDraft(target, viewer.defaultRecordVisibility);
  const { draft, change } = written;
  // The commands need the draft's `versions`, `place` and `handOver`, so they must come from the
  // same useMemoryDraft call as the fields.
  const { remember, correct, forget, busy, isSaving, error } = useMemoryCommands(written, {
    visible,
    onClose,
  });

  // Null means that something new is being written. The title, the bin, the kind chips and the
  // choice of request all depend on it.
  const item = target.mode === 'edit' ? target.item : null;
  // Null while the text, or the name of a person or place, is blank; the save button is disabled
  // then.
  const told = toldIn(draft);
  // Only the author may change who sees an existing item. For others the chip gets no toggle and
  // just shows the state.
  const mayHide = !item || item.authorMemberId === viewer.id;
  const caption = item ? memoryMeta(item, meta) : 'Тамиро учтёт это в записях и ответах';

  const hide = (onlyMine: boolean) => change({ visibility: onlyMine ? 'PRIVATE' : 'FAMILY' });
  const save = () => told && (item ? correct(item, told) : remember(told));

  // An error takes the place of the caption in the footer. The kind can be chosen only for a new
  // item, because the patch made for a correction has no field for it.
  return (
    <Sheet
      visible={visible}
      title={item ? kindWords(item.kind).label : 'Запомнить'}
      onClose={onClose}
      action={
        item && (
          <ArmedTrash
            label="сведение"
            tone="surface"
            disabled={busy}
            onConfirm={() => forget(item)}
          />
        )
      }
      footer={
        <View style={styles.footer}>
          <View style={styles.buttons}>
            <VisibilityChip
              tone="surface"
              onlyMine={draft.visibility === 'PRIVATE'}
              onToggle={mayHide ? hide : undefined}
            />
            <Button
              title={item ? 'Сохранить' : 'Запомнить'}
              disabled={!told}
              loading={isSaving}
              onPress={save}
              style={styles.save}
            />
          </View>
          <SheetCaption danger={error !== null}>{error ?? caption}</SheetCaption>
        </View>
      }
    >
      {!item && <KindChips draft={draft} onChange={change} />}
      <DraftFields
        draft={draft}
        onChange={change}
        // The sheet closes with the response, and would take newer words with it.
        readOnly={isSaving}
        takesFocus={!item && visible}
      />
      <SubjectChips draft={draft} onChange={change} members={members} />
    </Sheet>
  );
}

const styles = StyleSheet.create({
  footer: { gap: 12 },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  save: { flex: 1, paddingHorizontal: spacing.md },
});

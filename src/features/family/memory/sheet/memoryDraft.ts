import type { FamilyMemoryKind, MemoryItem, UpdateFamilyMemoryRequest } from '@/contracts/memory';
import type { EventVisibility } from '@/contracts/values';
import type { NewMemory } from '@/data/family/memory';

type KindWords = {
  label: string;
  placeholder: string;
  /** Facts have no name. */
  name?: { placeholder: string; spoken: string };
};

export const MEMORY_KINDS = ['FACT', 'PERSON', 'PLACE'] as const;

const KIND_WORDS: Record<FamilyMemoryKind, KindWords> = {
  FACT: { label: 'Сведение', placeholder: 'Что запомнить' },
  PERSON: {
    label: 'Человек',
    placeholder: 'Кто это',
    name: { placeholder: 'Имя', spoken: 'Имя человека' },
  },
  PLACE: {
    label: 'Место',
    placeholder: 'Что о нём знать',
    name: { placeholder: 'Название', spoken: 'Название места' },
  },
};

/** A kind that only a newer service knows is shown as a fact. */
export const kindWords = (kind: FamilyMemoryKind): KindWords => KIND_WORDS[kind] ?? KIND_WORDS.FACT;

export type MemorySheetTarget =
  { mode: 'create'; subjectMemberId?: string } | { mode: 'edit'; item: MemoryItem };

export type MemoryDraft = Omit<NewMemory, 'label'> & { label: string };

export function draftOf(target: MemorySheetTarget, byDefault: EventVisibility): MemoryDraft {
  if (target.mode === 'create') {
    const subjectMemberId = target.subjectMemberId ?? null;
    return { kind: 'FACT', label: '', text: '', subjectMemberId, visibility: byDefault };
  }
  const { kind, label, text, subjectMemberId, visibility } = target.item;
  return { kind, label: label ?? '', text, subjectMemberId, visibility };
}

/** What would be saved; null while the text or the name is missing. */
export function toldIn(draft: MemoryDraft): NewMemory | null {
  const text = draft.text.trim();
  const label = kindWords(draft.kind).name ? draft.label.trim() : null;
  return text === '' || label === '' ? null : { ...draft, text, label };
}

/**
 * Only the fields that differ from any of the `versions` that the service may hold: an unchanged
 * field keeps what somebody else has written since.
 */
export function memoryPatch(
  told: NewMemory,
  versions: readonly NewMemory[],
): UpdateFamilyMemoryRequest | null {
  const { text, label, subjectMemberId, visibility } = told;
  const isChanged = (field: keyof NewMemory) => versions.some((old) => old[field] !== told[field]);
  const patch = {
    ...(isChanged('text') && { text }),
    ...(label !== null && isChanged('label') && { label }),
    ...(isChanged('subjectMemberId') && { subjectMemberId }),
    ...(isChanged('visibility') && { visibility }),
  };
  return Object.keys(patch).length > 0 ? patch : null;
}

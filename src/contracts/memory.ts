/*
 * Defines the items remembered about a family, the requests that create and edit them, and the
 * form in which the language model proposes new ones. People and places carry a label and facts
 * don't, but only the create request enforces this. A model's proposal can therefore pass its own
 * schema and still be refused as a create request.
 */
import { z } from 'zod';
import { MEMORY_ITEMS_LIMIT, MEMORY_LABEL_LIMIT, MEMORY_TEXT_LIMIT } from './constants';
import {
  editsSomething,
  eventVisibilitySchema,
  filledText,
  instantSchema,
  NOTHING_TO_EDIT,
  replacedTextSchema,
  requestIdSchema,
} from './values';

/** The `label` is the name of a person or a place. Facts have none. */
export const familyMemoryKindSchema = z.enum(['FACT', 'PERSON', 'PLACE']);
export type FamilyMemoryKind = z.infer<typeof familyMemoryKindSchema>;

export const familyMemorySourceSchema = z.enum(['TOLD', 'OFFERED', 'CALENDAR']);
export type FamilyMemorySource = z.infer<typeof familyMemorySourceSchema>;

/**
 * Text and label have no length limit here, so items already stored can still be read if the
 * limits for new ones are lowered.
 */
export const familyMemoryItemSchema = z.object({
  id: z.string(),
  kind: familyMemoryKindSchema,
  subjectMemberId: z.string().nullable(),
  label: z.string().nullable(),
  text: z.string(),
  authorMemberId: z.string().nullable(),
  visibility: eventVisibilitySchema,
  source: familyMemorySourceSchema,
  createdAt: instantSchema,
  updatedAt: instantSchema,
});
export type MemoryItem = z.infer<typeof familyMemoryItemSchema>;

export const listFamilyMemoryResponseSchema = z.object({ items: z.array(familyMemoryItemSchema) });
export type ListFamilyMemoryResponse = z.infer<typeof listFamilyMemoryResponseSchema>;

/**
 * Shared by creating, editing and the model's proposals, so a label accepted in one is not too
 * long for another.
 */
const labelSchema = filledText(MEMORY_LABEL_LIMIT);

/**
 * The two comparisons must agree. A FACT with a null label gives true and true, a PERSON with a
 * label gives false and false, and both pass; a PLACE without a label gives false and true and is
 * refused. The default has already turned a missing label into null by then.
 */
export const createFamilyMemoryRequestSchema = z
  .object({
    kind: familyMemoryKindSchema,
    subjectMemberId: requestIdSchema.nullable().default(null),
    label: labelSchema.nullable().default(null),
    text: filledText(MEMORY_TEXT_LIMIT),
    visibility: eventVisibilitySchema.optional(),
  })
  .refine(({ kind, label }) => (kind === 'FACT') === (label === null), {
    error: 'У человека и места нужно имя, у сведения — нет',
    path: ['label'],
  });
/**
 * This is the input type, so callers may leave out the fields with defaults. `z.infer` would make
 * `label` and `subjectMemberId` required.
 */
export type CreateFamilyMemoryRequest = z.input<typeof createFamilyMemoryRequestSchema>;

/** The label can be changed but not removed, because the item keeps its kind. */
export const updateFamilyMemoryRequestSchema = z
  .object({
    text: filledText(MEMORY_TEXT_LIMIT).optional(),
    replaces: replacedTextSchema,
    label: labelSchema.optional(),
    subjectMemberId: requestIdSchema.nullish(),
    visibility: eventVisibilitySchema.optional(),
  })
  .refine(editsSomething, NOTHING_TO_EDIT);
export type UpdateFamilyMemoryRequest = z.infer<typeof updateFamilyMemoryRequestSchema>;

/** One item as the language model proposes it. The model often leaves fields out. */
export const llmMemoryItemSchema = z.object({
  kind: familyMemoryKindSchema,
  about: filledText(100).nullable().default(null),
  label: labelSchema.nullable().default(null),
  text: z.string().trim().min(3).max(MEMORY_TEXT_LIMIT),
});
export type LlmMemoryItem = z.infer<typeof llmMemoryItemSchema>;

/**
 * A list over the limit is refused, not shortened, and one invalid item fails the whole list.
 */
export const llmMemoryItemsSchema = z.array(llmMemoryItemSchema).min(1).max(MEMORY_ITEMS_LIMIT);

/*
 * Describes prizes, requests for them and star entries as zod schemas, and infers the types from
 * these so that both change together. The first schemas hold records as they are read, up to the
 * overview that combines them; the later ones check what a member sends. The limits on title,
 * price and bonus apply only to the sent bodies.
 */
import { z } from 'zod';
import { MAX_PRIZE_PRICE, MAX_PRIZE_TITLE_LENGTH, MAX_STAR_BONUS } from './constants';
import {
  editsSomething,
  filledText,
  instantSchema,
  NOTHING_TO_EDIT,
  requestIdSchema,
} from './values';

export const prizeRequestStatusSchema = z.enum(['REQUESTED', 'GRANTED', 'DECLINED']);
export type PrizeRequestStatus = z.infer<typeof prizeRequestStatusSchema>;

/** Stars are earned with tasks and bonuses, and spent on prizes. */
export const starEntryKindSchema = z.enum(['TASK', 'PRIZE', 'BONUS']);
export type StarEntryKind = z.infer<typeof starEntryKindSchema>;

/**
 * `price` has no range here, so a prize above the current `MAX_PRIZE_PRICE` can still be read.
 */
export const rewardPrizeSchema = z.object({
  id: z.string(),
  title: z.string(),
  price: z.int(),
  /** The prize can be requested again after it was granted. */
  repeatable: z.boolean(),
});
export type Prize = z.infer<typeof rewardPrizeSchema>;

/**
 * The title and price are carried along with `prizeId`, so a request can be shown without finding
 * its prize.
 */
export const prizeRequestSchema = z.object({
  id: z.string(),
  prizeId: z.string(),
  prizeTitle: z.string(),
  memberId: z.string(),
  price: z.int(),
  status: prizeRequestStatusSchema,
  createdAt: instantSchema,
});
export type PrizeRequest = z.infer<typeof prizeRequestSchema>;

export const starEntrySchema = z.object({
  id: z.string(),
  memberId: z.string(),
  delta: z.int(),
  kind: starEntryKindSchema,
  /** The title of the task or the prize. */
  title: z.string().nullable(),
  createdAt: instantSchema,
});
export type StarEntry = z.infer<typeof starEntrySchema>;

/**
 * The fields with defaults may be absent from the input: it then parses as started, with no goals
 * and no wins. In the inferred type they are always present.
 */
export const rewardsOverviewSchema = z.object({
  balances: z.array(z.object({ memberId: z.string(), stars: z.int() })),
  prizes: z.array(rewardPrizeSchema),
  /**
   * Requests that wait for an adult. Their price is reserved: the child can't spend these stars
   * otherwise.
   */
  requests: z.array(prizeRequestSchema),
  history: z.array(starEntrySchema),
  /** The family has set rewards up. */
  started: z.boolean().default(true),
  goals: z.array(z.object({ memberId: z.string(), prizeId: z.string() })).default([]),
  prizeWins: z.array(starEntrySchema).default([]),
});
export type RewardsOverview = z.infer<typeof rewardsOverviewSchema>;

const prizeTitleSchema = filledText(MAX_PRIZE_TITLE_LENGTH);
/**
 * Both ends are included, so 1 is the lowest price and 0 is refused. Creating and editing share
 * this rule.
 */
const prizePriceSchema = z.int().min(1).max(MAX_PRIZE_PRICE);

export const createPrizeRequestSchema = z.object({
  title: prizeTitleSchema,
  price: prizePriceSchema,
  repeatable: z.boolean().default(true),
});
/**
 * `z.input` lets the caller leave out `repeatable`; parsing then fills in true. `z.infer` would
 * make the field required.
 */
export type CreatePrizeRequest = z.input<typeof createPrizeRequestSchema>;

/**
 * `repeatable` must not get a default here: renaming a repeatable or a one-time prize would then
 * also set it to true.
 */
export const updatePrizeRequestSchema = z
  .object({
    title: prizeTitleSchema.optional(),
    price: prizePriceSchema.optional(),
    repeatable: z.boolean().optional(),
  })
  .refine(editsSomething, NOTHING_TO_EDIT);
export type UpdatePrizeRequest = z.infer<typeof updatePrizeRequestSchema>;

/** Without `memberId` the request, or the goal below, is the sender's own. */
export const requestPrizeRequestSchema = z.object({
  prizeId: requestIdSchema,
  memberId: requestIdSchema.optional(),
});
export type RequestPrizeRequest = z.infer<typeof requestPrizeRequestSchema>;

/**
 * `prizeId` may be null but can't be left out.
 */
export const setGoalRequestSchema = z.object({
  prizeId: requestIdSchema.nullable(),
  memberId: requestIdSchema.optional(),
});
export type SetGoalRequest = z.infer<typeof setGoalRequestSchema>;

export const decidePrizeRequestSchema = z.object({ grant: z.boolean() });
export type DecidePrizeRequest = z.infer<typeof decidePrizeRequestSchema>;

/**
 * Negative values are fines, such as −50. Zero lies inside the range, so it needs a check of its
 * own.
 */
export const starBonusRequestSchema = z.object({
  memberId: requestIdSchema,
  delta: z
    .int()
    .min(-MAX_STAR_BONUS)
    .max(MAX_STAR_BONUS)
    .refine((delta) => delta !== 0, 'Ноль звёзд не начисляется'),
});
export type StarBonusRequest = z.infer<typeof starBonusRequestSchema>;

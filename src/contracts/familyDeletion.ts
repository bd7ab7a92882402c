import { z } from 'zod';
import { instantSchema, timezoneSchema } from './values';

/** Needed only from members who have neither a confirmed e-mail address nor a linked messenger. */
export const deleteFamilyRequestSchema = z.object({
  password: z.string().min(1).max(128).optional(),
});
export type DeleteFamilyRequest = z.infer<typeof deleteFamilyRequestSchema>;

export const familyDeletionScheduleResponseSchema = z.object({
  scheduled: z.literal(true),
  /** Until then the deletion can be cancelled. */
  cancelAt: instantSchema,
  timezone: timezoneSchema,
});
export type FamilyDeletionSchedule = z.infer<typeof familyDeletionScheduleResponseSchema>;
export {
  familyDeletionScheduleResponseSchema as adapterFamilyDeleteResponseSchema,
  familyDeletionScheduleResponseSchema as deleteFamilyResponseSchema,
};

export const cancelFamilyDeletionResponseSchema = z.object({ canceled: z.boolean() });
export { cancelFamilyDeletionResponseSchema as adapterFamilyDeletionCancelResponseSchema };

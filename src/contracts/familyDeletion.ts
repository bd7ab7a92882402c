import { z } from 'zod';
import { instantSchema, timezoneSchema } from './values';

/** Asked for only when nothing else proves that it is really the member who wants it. */
export const deleteFamilyRequestSchema = z.object({
  password: z.string().min(1).max(128).optional(),
});
export type DeleteFamilyRequest = z.infer<typeof deleteFamilyRequestSchema>;

export const familyDeletionScheduleResponseSchema = z.object({
  scheduled: z.literal(true),
  /** Until then the family can change its mind. */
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

import { z } from 'zod';
import { APP_VERSION } from './rules/appVersion';
import { clientPlatformSchema } from './values';

// The hints and the news that the service offers for today.

export const newsIdSchema = z.string().regex(/^[a-z0-9][a-z0-9-]{0,63}$/, 'Неизвестная новость');
export const joinedNoticeIdSchema = z
  .string()
  .regex(/^[A-Za-z0-9_-]{1,64}$/, 'Неизвестное уведомление');

export const hintsQuerySchema = z.object({
  platform: clientPlatformSchema,
  appVersion: z.string().regex(APP_VERSION).optional(),
});
export type HintsQuery = z.infer<typeof hintsQuerySchema>;

/** True: followed, false: closed, null: seen and left. */
export const newsReadRequestSchema = z.object({ opened: z.boolean().nullable() });
export type NewsReadRequest = z.infer<typeof newsReadRequestSchema>;

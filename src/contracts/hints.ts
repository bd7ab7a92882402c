import { z } from 'zod';
import { APP_VERSION } from './rules/appVersion';
import { clientPlatformSchema } from './values';

// Today's hints and news from the service.

export const newsIdSchema = z.string().regex(/^[a-z0-9][a-z0-9-]{0,63}$/, 'Неизвестная новость');
export const joinedNoticeIdSchema = z
  .string()
  .regex(/^[A-Za-z0-9_-]{1,64}$/, 'Неизвестное уведомление');

export const hintsQuerySchema = z.object({
  platform: clientPlatformSchema,
  appVersion: z.string().regex(APP_VERSION).optional(),
});
export type HintsQuery = z.infer<typeof hintsQuerySchema>;

/** True: the member opened the news. False: they closed it. Null: they saw it and did neither. */
export const newsReadRequestSchema = z.object({ opened: z.boolean().nullable() });
export type NewsReadRequest = z.infer<typeof newsReadRequestSchema>;

export const newsItemSchema = z.object({ id: newsIdSchema, text: z.string(), cta: z.string() });
export type NewsItem = z.infer<typeof newsItemSchema>;

export const joinedNoticeSchema = z.object({
  id: joinedNoticeIdSchema,
  memberId: z.string(),
  memberName: z.string(),
  invitedByYou: z.boolean(),
  invitedByName: z.string().nullable(),
  inviteExhausted: z.boolean(),
});
export type JoinedNotice = z.infer<typeof joinedNoticeSchema>;

export const hintsResponseSchema = z.object({
  /**
   * Features that the member has already used. True by default, so that the app doesn't explain
   * something familiar.
   */
  facts: z.object({ voiceUsed: z.boolean().default(true) }).default({ voiceUsed: true }),
  news: z.array(newsItemSchema).default([]),
  joined: z.array(joinedNoticeSchema).default([]),
});
export type ServerHints = z.infer<typeof hintsResponseSchema>;

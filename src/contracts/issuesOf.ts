import type { z } from 'zod';

/** For tests: what a body is refused for, as «field: message», or its code when the message is generic. */
export const issuesOf = (schema: z.ZodType, body: unknown): string[] =>
  (schema.safeParse(body).error?.issues ?? []).map(({ code, path, message }) =>
    /[а-яё]/i.test(message) ? `${path.join('.')}: ${message}` : `${path.join('.')}: ${code}`,
  );

import type { z } from 'zod';

/**
 * For tests: why a body is refused, as «field: message», or «field: code» if the message isn't
 * ours.
 */
export const issuesOf = (schema: z.ZodType, body: unknown): string[] =>
  (schema.safeParse(body).error?.issues ?? []).map(({ code, path, message }) =>
    /[а-яё]/i.test(message) ? `${path.join('.')}: ${message}` : `${path.join('.')}: ${code}`,
  );

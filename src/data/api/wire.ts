import type { z } from 'zod';

/** What a caller has to write: the service fills in the defaults. */
export type Body<Schema extends z.ZodType> = z.input<Schema>;

/** What the service promises to answer. */
export type Reply<Schema extends z.ZodType> = z.output<Schema>;

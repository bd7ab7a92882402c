// The language model is careless with forms: it leaves fields out and sends lists as text.

export type LooseObject = Record<string, unknown>;

export const isPlainObject = (value: unknown): value is LooseObject =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** A text that holds JSON of the wanted kind becomes it; anything else stays as it is. */
export function readJsonText(value: unknown, isWanted: (read: unknown) => boolean): unknown {
  if (typeof value !== 'string') return value;
  try {
    const read: unknown = JSON.parse(value);
    return isWanted(read) ? read : value;
  } catch {
    return value;
  }
}

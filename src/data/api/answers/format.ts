/**
 * A format as the phone reads by it: it minds no lengths, patterns or lists of known words. A text
 * that names no kind of value is the name of another format.
 */
export type Format =
  | 'text'
  | 'number'
  | 'boolean'
  /** A date, with or without its time. */
  | 'moment'
  | 'anything'
  | (string & {})
  | { orNull: Format }
  | { list: Format; least?: number }
  | { fields: Record<string, Format | Spare> }
  | Kinds;

/** For a field that may be absent: `else` takes its place. */
export type Spare = { is: Format; else?: unknown };

/** The field `by` says of which kind it is. Of an unknown kind we know what all kinds have. */
export type Kinds = { by: string; kinds: Record<string, Format>; common: Format };

import { reportError } from '../../errors/reporting';
import { createOncePerKey } from '../oncePerKey';
import type { Format, Kinds, Spare } from './format';
import formats from './formats.json';
import type { Answers } from './schemas';

/** Returns the value with its defaults filled in, or `undefined` if it can't be read. */
type Reader = (value: unknown) => unknown;

const FORMATS: Partial<Record<string, Format>> = formats;

const isMoment = (value: unknown) => typeof value === 'string' && !Number.isNaN(Date.parse(value));

/** Readers by the name of their format, each created on first use. */
const readers = new Map<string, Reader>([
  ['text', (value) => (typeof value === 'string' ? value : undefined)],
  ['number', (value) => (typeof value === 'number' ? value : undefined)],
  ['boolean', (value) => (typeof value === 'boolean' ? value : undefined)],
  ['moment', (value) => (isMoment(value) ? value : undefined)],
  ['anything', (value) => value],
]);

/**
 * Validates a response against its format: absent fields get their defaults, unknown fields stay,
 * and list entries that can't be read are left out. Returns `undefined` if the whole response
 * doesn't match. Changes the given object in place.
 */
export const readAnswer = <Name extends keyof Answers>(name: Name, answer: unknown) =>
  readerOf(name, name)(answer) as Answers[Name] | undefined;

/** `where`: the path of the value, which is all that an error report contains of it. */
function readerOf(format: Format, where: string): Reader {
  if (typeof format === 'object') return newReader(format, where);
  const known = readers.get(format);
  if (known) return known;
  const named = FORMATS[format];
  const reader = named ? readerOf(named, format) : () => undefined;
  readers.set(format, reader);
  return reader;
}

function newReader(format: Exclude<Format, string>, where: string): Reader {
  if ('fields' in format) return recordReader(format.fields, where);
  if ('list' in format) return listReader(readerOf(format.list, where), format.least, where);
  if ('by' in format) return kindReader(format, where);
  const read = readerOf(format.orNull, where);
  return (value) => (value === null ? null : read(value));
}

function recordReader(formats: Record<string, Format | Spare>, where: string): Reader {
  const fields = Object.entries(formats).map(([name, format]) => {
    const spare = typeof format === 'object' && 'is' in format ? format : null;
    const read = readerOf(spare ? spare.is : (format as Format), `${where}.${name}`);
    return { name, read, isNeeded: !spare, instead: spare?.else };
  });

  return (value) => {
    if (typeof value !== 'object' || value === null) return undefined;
    const record = value as Record<string, unknown>;
    // A `for…of` loop allocates an object per iteration, and startup reads thousands of fields.
    const isReadable = fields.every(({ name, read, isNeeded, instead }) => {
      const given = record[name];
      const found = read(given);
      const known = found === undefined ? instead : found;
      if (known !== given) record[name] = known;
      return found !== undefined || !isNeeded;
    });
    return isReadable ? record : undefined;
  };
}

const isFirstLoss = createOncePerKey();

function listReader(read: Reader, least = 0, where: string): Reader {
  // Records are changed in place, so the list itself can be returned if all of them are readable.
  const isReadable = (entry: unknown) => read(entry) !== undefined;
  return (value) => {
    if (!Array.isArray(value)) return undefined;
    if (value.every(isReadable)) return value.length < least ? undefined : value;
    if (isFirstLoss(where)) reportError(new Error(`Не прочитать запись: ${where}`), 'answer');
    const readable = value.filter(isReadable);
    return readable.length < least ? undefined : readable;
  };
}

function kindReader({ by, kinds, common }: Kinds, where: string): Reader {
  const readers = new Map(
    Object.entries(kinds).map(([kind, format]) => [kind, readerOf(format, `${where}.${kind}`)]),
  );
  const readUnknown = readerOf(common, where);
  return (value) => {
    const kind = (value as Record<string, unknown> | null)?.[by];
    return (readers.get(kind as string) ?? readUnknown)(value);
  };
}

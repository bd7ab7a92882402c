import type { z } from 'zod';
import { pluralRu } from '@/contracts/rules/plural';

const letters = (count: number | bigint) =>
  `${count} ${pluralRu(Number(count), 'символа', 'символов', 'символов')}`;

/** The message for a validation error whose schema has none of its own. */
export function refusedFormat(issue: z.core.$ZodRawIssue): string {
  if (issue.code === 'too_big') {
    if (issue.origin === 'string') return `Слишком длинно — не больше ${letters(issue.maximum)}`;
    return `Слишком много — не больше ${issue.maximum}`;
  }
  if (issue.code === 'too_small') {
    if (issue.origin !== 'string') return `Слишком мало — не меньше ${issue.minimum}`;
    return issue.minimum === 1
      ? 'Здесь нужен текст'
      : `Слишком коротко — не меньше ${letters(issue.minimum)}`;
  }
  // Users can't cause these errors by typing: the field's name is for developers of a client.
  const field = issue.path?.join('.');
  return field ? `Запрос не подходит: ${field}` : 'Запрос не подходит';
}

import type { z } from 'zod';
import { pluralRu } from '@/contracts/rules/plural';

const letters = (count: number | bigint) =>
  `${count} ${pluralRu(Number(count), 'символа', 'символов', 'символов')}`;

/** Says what is wrong with a value whose format has no words of its own for it. */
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
  // Nobody can type these wrong: the name of the field is for whoever writes a client.
  const field = issue.path?.join('.');
  return field ? `Запрос не подходит: ${field}` : 'Запрос не подходит';
}

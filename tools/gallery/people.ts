import { memberPalette } from '@/design';

const names = ['Вера', 'Глеб', 'Лев', 'Ася', 'Бабушка Константина', '🦊 Лиса'];

/** Sample members for the components. */
export const people = names.map((name, key) => ({ name, color: memberPalette[key] ?? '' }));

import { memberPalette } from '@/design';

const names = ['Вера', 'Глеб', 'Лев', 'Ася', 'Бабушка Константина', '🦊 Лиса'];

/** A family to fill the kit with. */
export const people = names.map((name, key) => ({ name, color: memberPalette[key] ?? '' }));

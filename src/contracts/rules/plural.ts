/** «день», «дня», «дней» */
export type CountedForms = readonly [one: string, few: string, many: string];

/** «1 день», «2 дня», «5 дней»: the form of a counted noun. */
export function pluralRu(n: number, one: string, few: string, many: string): string {
  const tail = n % 100;
  if (tail >= 11 && tail <= 14) return many;
  const last = n % 10;
  if (last === 1) return one;
  return last === 2 || last === 3 || last === 4 ? few : many;
}

/** «A, 7, K»: screen readers spell a code out, instead of reading it as a word or a number. */
export const spelled = (code: string) => [...code].join(', ');

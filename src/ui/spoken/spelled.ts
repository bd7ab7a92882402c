/** «A, 7, K»: a code is heard sign by sign, not as a word or a number. */
export const spelled = (code: string) => [...code].join(', ');

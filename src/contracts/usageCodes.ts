// What a usage event may name: screens and short codes, but never an id or a person's name.

const GROUP = String.raw`\([a-z-]+\)`;
const PARAMETER = String.raw`\[(?:\.{3})?[A-Za-z]+\]`;
const NAME = String.raw`\+?[a-z][a-z_-]*`;
const SEGMENT = `(?:${GROUP}|${PARAMETER}|${NAME})`;
const ROUTE = new RegExp(`^${SEGMENT}(?:/${SEGMENT})*$`);

/** A route as it is written in the code: «(tabs)/today», «today/[eventId]» */
export const isRouteStep = (text: string) => text.length <= 80 && ROUTE.test(text);

export const isShortCode = (text: string) => /^[a-z0-9_-]{1,40}$/.test(text);

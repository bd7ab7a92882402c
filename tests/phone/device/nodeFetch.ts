/** Node's own `fetch`, saved before the phone's replaces it. */
export const nodeFetch = globalThis.fetch;

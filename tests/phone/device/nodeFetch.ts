/** Node's own way out, kept before the phone's takes its name. */
export const nodeFetch = globalThis.fetch;

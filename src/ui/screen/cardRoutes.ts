/** The card of an event or a task. */
export const recordRoute = (id: string) => `/today/${encodeURIComponent(id)}` as const;

export const memberRoute = (id: string) => `/member/${encodeURIComponent(id)}` as const;

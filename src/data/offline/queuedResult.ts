const QUEUED_ID = 'outbox:';

/** The answer to a message that waits in the outbox, in the shape of the service's own. */
export const queuedResult = (externalId: string) => ({
  messageId: QUEUED_ID + externalId,
  duplicate: false,
  clarificationAnswer: false,
  queued: true as const,
});

export const isQueuedResult = (value: unknown): value is ReturnType<typeof queuedResult> =>
  typeof value === 'object' && value !== null && 'queued' in value && value.queued === true;

export const isQueuedMessageId = (id: string) => id.startsWith(QUEUED_ID);

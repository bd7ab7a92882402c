const QUEUED_ID = 'outbox:';

/** The result of sending a message that was queued, in the shape of the service's response. */
export const queuedResult = (externalId: string) => ({
  messageId: QUEUED_ID + externalId,
  duplicate: false,
  clarificationAnswer: false,
  queued: true as const,
});

export const isQueuedResult = (value: unknown): value is ReturnType<typeof queuedResult> =>
  typeof value === 'object' && value !== null && 'queued' in value && value.queued === true;

export const isQueuedMessageId = (id: string) => id.startsWith(QUEUED_ID);

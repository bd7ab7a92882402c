/** Why a message didn't reach its user in the messenger. */
export const DELIVERY_FAILURE_CODES = [
  'recipient_blocked',
  'recipient_not_found',
  'rejected',
  'network',
  'unknown',
] as const;
/** Failures after which a retry is pointless. */
export const TERMINAL_DELIVERY_FAILURE_CODES = [
  'recipient_blocked',
  'recipient_not_found',
] as const;

export const ADAPTER_MY_EVENTS_LIMIT = 10;

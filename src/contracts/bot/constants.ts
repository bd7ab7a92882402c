/** Why the messenger didn't show something to its user. */
export const DELIVERY_FAILURE_CODES = [
  'recipient_blocked',
  'recipient_not_found',
  'rejected',
  'network',
  'unknown',
] as const;
/** After these no later attempt can reach the user. */
export const TERMINAL_DELIVERY_FAILURE_CODES = [
  'recipient_blocked',
  'recipient_not_found',
] as const;

export const ADAPTER_MY_EVENTS_LIMIT = 10;

import type { UseQueryResult } from '@tanstack/react-query';

/**
 * True during the first load, but only until its first failure: all retries together take half a
 * minute. Both counts are needed, since a refetch resets `failureCount`.
 */
export const isFirstAttempt = ({
  isLoading,
  failureCount,
  errorUpdateCount,
}: Pick<UseQueryResult, 'isLoading' | 'failureCount' | 'errorUpdateCount'>) =>
  isLoading && failureCount + errorUpdateCount === 0;

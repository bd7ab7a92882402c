import type { UseQueryResult } from '@tanstack/react-query';

/**
 * Nothing is known yet, and the first answer is on its way. The first failure is enough to go on
 * without it: three tries take half a minute. Both are counted, since a query forgets its failures
 * while it is asked again.
 */
export const isFirstAsked = ({
  isLoading,
  failureCount,
  errorUpdateCount,
}: Pick<UseQueryResult, 'isLoading' | 'failureCount' | 'errorUpdateCount'>) =>
  isLoading && failureCount + errorUpdateCount === 0;

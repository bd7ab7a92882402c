import type { UseQueryResult } from '@tanstack/react-query';
import { apiErrorMessage } from '@/data/api/errors';
import { FailedState } from './FailedState';
import { SkeletonList } from './SkeletonList';

type Props = { query: Pick<UseQueryResult, 'error' | 'refetch'>; rows: number };

/** Replaces a list that has no data yet: a skeleton while it loads, the error if that failed. */
export function AwaitedList({ query: { error, refetch }, rows }: Props) {
  if (!error) return <SkeletonList rows={rows} />;
  return <FailedState message={apiErrorMessage(error)} onRetry={() => refetch()} />;
}

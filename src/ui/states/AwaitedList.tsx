import type { UseQueryResult } from '@tanstack/react-query';
import { apiErrorMessage } from '@/data/api/errors';
import { FailedState } from './FailedState';
import { SkeletonList } from './SkeletonList';

type Props = { query: Pick<UseQueryResult, 'error' | 'refetch'>; rows: number };

/** Stands for a list of which there is nothing to show yet: it is on its way, or it didn't come. */
export function AwaitedList({ query: { error, refetch }, rows }: Props) {
  if (!error) return <SkeletonList rows={rows} />;
  return <FailedState message={apiErrorMessage(error)} onRetry={() => refetch()} />;
}

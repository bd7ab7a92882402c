import type { UseQueryResult } from '@tanstack/react-query';
import type { ComponentProps } from 'react';
import { apiErrorMessage } from '@/data/api/errors';
import { FailedState } from './FailedState';
import { SkeletonList } from './SkeletonList';

type Props = Pick<ComponentProps<typeof FailedState>, 'hasMascot'> & {
  query: Pick<UseQueryResult, 'error' | 'refetch'>;
  rows: number;
};

/** Replaces a list that has no data yet: a skeleton while it loads, the error if that failed. */
export function AwaitedList({ query: { error, refetch }, rows, hasMascot }: Props) {
  if (!error) return <SkeletonList rows={rows} />;
  return (
    <FailedState message={apiErrorMessage(error)} onRetry={() => refetch()} hasMascot={hasMascot} />
  );
}

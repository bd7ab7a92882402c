import { useQuery } from '@tanstack/react-query';
import { ME } from './me';

/**
 * For a screen whose data may have changed elsewhere: refetches the member and the family on mount,
 * and then at an interval. Doesn't re-render by itself, only `useSession` does.
 */
export const useFreshMe = (refetchInterval: number | false = false) =>
  void useQuery({ ...ME, refetchOnMount: 'always', refetchInterval, notifyOnChangeProps: [] });

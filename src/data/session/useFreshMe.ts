import { useQuery } from '@tanstack/react-query';
import { ME } from './me';

/**
 * For a screen whose subject may have changed elsewhere: asks who this is when it opens, and every
 * so often while it is open. It isn't drawn anew for the question, only `useSession` brings news.
 */
export const useFreshMe = (refetchInterval: number | false = false) =>
  void useQuery({ ...ME, refetchOnMount: 'always', refetchInterval, notifyOnChangeProps: [] });

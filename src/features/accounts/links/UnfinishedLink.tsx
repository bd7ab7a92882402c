import { router } from 'expo-router';
import { QuietAction } from '@/ui/primitives/QuietAction';
import { StatusScreen } from '../status';
import type { useFollowedLink } from './useFollowedLink';

const toEntry = () => router.replace('/join');

type Props = {
  link: ReturnType<typeof useFollowedLink>;
  /** While the service is asked. */
  title: string;
  /** For one that works no more: where to get another. */
  advice: string;
};

/** What a link shows until it has worked. */
export function UnfinishedLink({ link: { progress, follow }, title, advice }: Props) {
  if (progress.state === 'refused') return <RefusedLink advice={advice} />;
  if (progress.state === 'unanswered') {
    return <UnansweredLink reason={progress.reason} onRetry={follow} />;
  }
  return <StatusScreen tone="loading" title={title} />;
}

export const RefusedLink = ({ advice }: Pick<Props, 'advice'>) => (
  <StatusScreen
    tone="error"
    title="Ссылка не сработала"
    text={advice}
    actionLabel="На вход"
    onAction={toEntry}
  />
);

/** The service said nothing about it, and it may well be good. */
const UnansweredLink = ({ reason, onRetry }: { reason: string; onRetry: () => void }) => (
  <StatusScreen
    tone="error"
    title="Пока не получилось"
    text={reason}
    actionLabel="Повторить"
    onAction={onRetry}
    other={<QuietAction title="На вход" onPress={toEntry} />}
  />
);

import { router } from 'expo-router';
import { QuietAction } from '@/ui/primitives/QuietAction';
import { StatusScreen } from '../status';
import type { useFollowedLink } from './useFollowedLink';

const toEntry = () => router.replace('/join');

type Props = {
  link: ReturnType<typeof useFollowedLink>;
  /** Shown while the service checks the link. */
  title: string;
  /** Where to get another link if this one no longer works. */
  advice: string;
};

/** Shown until a link has worked: it is being checked, was refused or got no answer. */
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

/** Without an answer from the service, the link may well be valid. */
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

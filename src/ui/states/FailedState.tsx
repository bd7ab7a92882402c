import { EmptyState } from './EmptyState';

type Props = {
  message: string;
  onRetry: () => void;
  /** Not where he stands beside it himself. */
  hasMascot?: boolean;
};

export const FailedState = ({ message, onRetry, hasMascot = true }: Props) => (
  <EmptyState
    title="Не получилось загрузить"
    hint={message}
    mascot={hasMascot ? 'head' : undefined}
    actionLabel="Повторить"
    onAction={onRetry}
  />
);

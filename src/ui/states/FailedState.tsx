import { EmptyState } from './EmptyState';

type Props = {
  message: string;
  onRetry: () => void;
  /** False if the mascot is beside it anyway. */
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

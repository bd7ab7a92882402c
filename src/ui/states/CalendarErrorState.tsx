/*
 * Shows a loading failure through `EmptyState`, with the caller's message as the hint.
 */
import { EmptyState } from './EmptyState';

type Props = { message: string; onRetry: () => void };

export const CalendarErrorState = ({ message, onRetry }: Props) => (
  <EmptyState
    title="Не получилось загрузить"
    hint={message}
    mascot="head"
    actionLabel="Повторить"
    onAction={onRetry}
  />
);

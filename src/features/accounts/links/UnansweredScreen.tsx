import { router } from 'expo-router';
import { QuietAction } from '@/ui/primitives/QuietAction';
import { StatusScreen } from '../status';

type Props = { reason: string; onRetry: () => void };

/** The service said nothing about a link, which may well be good. */
export const UnansweredScreen = ({ reason, onRetry }: Props) => (
  <StatusScreen
    tone="error"
    title="Пока не получилось"
    text={reason}
    actionLabel="Повторить"
    onAction={onRetry}
    other={<QuietAction title="На вход" onPress={() => router.replace('/join')} />}
  />
);

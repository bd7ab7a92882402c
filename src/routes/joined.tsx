/*
 * Shows the screen at `/joined`; the route passes no parameters.
 */
import { JoinedScreen } from '@/features/accounts/join/JoinedScreen';

export default function JoinedRoute() {
  return <JoinedScreen />;
}

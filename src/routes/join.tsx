/*
 * Shows the joining screen at `/join`, part of the first script.
 */
import { JoinScreen } from '@/features/accounts/join/JoinScreen';

export default function JoinRoute() {
  return <JoinScreen />;
}

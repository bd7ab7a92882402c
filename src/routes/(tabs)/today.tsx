/*
 * Shows the tab at `/today`, the path `Launch` checks for.
 */
import { TodayScreen } from '@/features/today/TodayScreen';

export default function TodayRoute() {
  return <TodayScreen />;
}

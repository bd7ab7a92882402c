/*
 * Shows the help screen at `/settings/help`, without any parameters.
 */
import { HelpScreen } from '@/features/settings/help/HelpScreen';

export default function HelpRoute() {
  return <HelpScreen />;
}

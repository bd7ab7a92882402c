/*
 * Shows the screen at `/settings/proactive`; the route passes no parameters.
 */
import { ProactiveScreen } from '@/features/settings/proactive/ProactiveScreen';

export default function ProactiveRoute() {
  return <ProactiveScreen />;
}

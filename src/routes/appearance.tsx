/*
 * Shows the appearance settings at `/appearance`; the route passes no parameters.
 */
import { AppearanceScreen } from '@/features/settings/appearance/AppearanceScreen';

export default function AppearanceRoute() {
  return <AppearanceScreen />;
}

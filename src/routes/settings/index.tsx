/*
 * Shows the settings hub at `/settings`, without any parameters.
 */
import { SettingsHubScreen } from '@/features/settings/hub/SettingsHubScreen';

export default function SettingsRoute() {
  return <SettingsHubScreen />;
}

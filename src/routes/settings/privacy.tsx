/*
 * Shows the privacy screen, with an optional `section` from the address passed on unchecked.
 */
import { useLocalSearchParams } from 'expo-router';
import { PrivacyScreen } from '@/features/settings/privacy/PrivacyScreen';

export default function PrivacyRoute() {
  const { section } = useLocalSearchParams<{ section?: string }>();
  return <PrivacyScreen section={section} />;
}

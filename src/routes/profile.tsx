/*
 * Shows the profile, with an optional `section` from the address passed on unchecked.
 */
import { useLocalSearchParams } from 'expo-router';
import { ProfileScreen } from '@/features/settings/profile/ProfileScreen';

export default function ProfileRoute() {
  const { section } = useLocalSearchParams<{ section?: string }>();
  return <ProfileScreen section={section} />;
}

/*
 * Shows the messenger settings, with an optional `connect` from the address passed on unchecked.
 */
import { useLocalSearchParams } from 'expo-router';
import { MessengersScreen } from '@/features/settings/messengers/MessengersScreen';

export default function MessengersRoute() {
  const { connect } = useLocalSearchParams<{ connect?: string }>();
  return <MessengersScreen connect={connect} />;
}

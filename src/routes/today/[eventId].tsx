import { useLocalSearchParams } from 'expo-router';
import { EventCardScreen } from '@/features/calendar/card/EventCardScreen';

export default function EventCardRoute() {
  const { eventId, edit } = useLocalSearchParams();
  const id = typeof eventId === 'string' ? eventId : '';
  // The `key` resets the card's state if a deep link opens another record on the same route.
  return <EventCardScreen key={id} eventId={id} startsEditing={edit === '1'} />;
}

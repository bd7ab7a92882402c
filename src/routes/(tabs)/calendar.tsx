/*
 * Shows the calendar tab at `/calendar`; the route passes no parameters.
 */
import { CalendarScreen } from '@/features/calendar/CalendarScreen';

export default function CalendarRoute() {
  return <CalendarScreen />;
}

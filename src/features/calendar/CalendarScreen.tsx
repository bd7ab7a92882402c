import { EmptyTab } from '@/ui/states/EmptyTab';

export const CalendarScreen = () => (
  <EmptyTab
    title="Календарь"
    message="Планы соберутся тут"
    hint="Врачи, кружки, поездки и дни рождения всей семьи"
    mood="thinking"
  />
);

import { EmptyTab, MASCOT_SIZE } from '@/ui/states/EmptyTab';
import { MascotPlace } from './MascotPlace';

export const TodayScreen = () => (
  <EmptyTab
    title="Сегодня"
    message="День начнётся здесь"
    hint="Дела, встречи и напоминания — всё, что ждёт семью сегодня"
  >
    <MascotPlace size={MASCOT_SIZE} />
  </EmptyTab>
);

import { View } from 'react-native';
import { riveFrameLike } from '@/ui/mascot';
import { EmptyTab } from '@/ui/states/EmptyTab';
import { MascotPlace } from './MascotPlace';

/** As large as his picture on the other tabs, so that he stands still while they change. */
const PICTURE = 168;
const { side, left, top } = riveFrameLike(PICTURE);

export const TodayScreen = () => (
  <EmptyTab
    title="Сегодня"
    message="День начнётся здесь"
    hint="Дела, встречи и напоминания — всё, что ждёт семью сегодня"
  >
    <View style={{ width: PICTURE, height: PICTURE }}>
      <View style={{ position: 'absolute', left, top }}>
        <MascotPlace size={side} />
      </View>
    </View>
  </EmptyTab>
);

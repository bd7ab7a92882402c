import { FlatList } from 'react-native';
import { useThemeColor } from '@/design';
import { RecordMarks } from '@/ui/records/RecordMarks';
import { RecordRow } from '@/ui/records/RecordRow';
import { people } from '../people';

const TITLES = [
  'Плавание',
  'Забрать Льва из музыкальной школы',
  'Врач',
  'День рождения бабушки Константина Вячеславовича',
  'Купить корм коту',
];

const rows = Array.from({ length: 1000 }, (_, index) => ({
  id: String(index),
  time: `${8 + (index % 12)}:${index % 2 ? '30' : '00'}`,
  title: `${TITLES[index % TITLES.length]}, ${index + 1}`,
  people: people.slice(0, index % 5),
  isRepeating: index % 3 === 0,
  isPrivate: index % 4 === 0,
}));

/** Title and second line between the row's own edges. */
const ROW_HEIGHT = 56;

type Row = (typeof rows)[number];

/** The most drawn thing in the app, a thousand times. */
export default function LongListRoute() {
  const palette = useThemeColor();
  return (
    <FlatList
      testID="rows"
      style={{ backgroundColor: palette.background }}
      data={rows}
      keyExtractor={(row) => row.id}
      getItemLayout={(_, index) => ({ length: ROW_HEIGHT, offset: ROW_HEIGHT * index, index })}
      windowSize={5}
      maxToRenderPerBatch={4}
      renderItem={({ item }) => <Line row={item} />}
    />
  );
}

const press = () => {};

function Line({ row }: { row: Row }) {
  const { tertiaryLabel } = useThemeColor();
  return (
    <RecordRow
      time={row.time}
      title={row.title}
      meta="Бассейн «Дельфин»"
      marks={
        <RecordMarks
          entry={{
            seriesId: row.isRepeating ? 'series' : undefined,
            visibility: row.isPrivate ? 'PRIVATE' : 'FAMILY',
          }}
          color={tertiaryLabel}
          size={12}
        />
      }
      people={row.people}
      onPress={press}
    />
  );
}

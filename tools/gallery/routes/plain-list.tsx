import { FlatList, Text } from 'react-native';
import { longDay } from '../longDay';

const HEIGHT = 56;

/** The simplest possible long list, with which `/list` is compared. */
export default function PlainListRoute() {
  return (
    <FlatList
      data={longDay}
      keyExtractor={(record) => record.id}
      getItemLayout={(_, index) => ({ length: HEIGHT, offset: HEIGHT * index, index })}
      windowSize={5}
      maxToRenderPerBatch={4}
      renderItem={({ item }) => <Text style={{ height: HEIGHT }}>{item.title}</Text>}
    />
  );
}

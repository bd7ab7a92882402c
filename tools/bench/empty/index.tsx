import { Text } from 'react-native';

/** The least that an app of this stack can be: what ours is measured against. */
export default function EmptyRoute() {
  return <Text>Пусто</Text>;
}

import { Text } from 'react-native';

/** The smallest possible app of this stack, with which ours is compared. */
export default function EmptyRoute() {
  return <Text>Пусто</Text>;
}

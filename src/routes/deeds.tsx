import { Redirect, useLocalSearchParams } from 'expo-router';

/** The former address of the lists, for old deep links. */
export default function DeedsRoute() {
  const { tab } = useLocalSearchParams<{ tab?: string }>();
  return <Redirect href={{ pathname: '/lists', params: tab === undefined ? {} : { tab } }} />;
}

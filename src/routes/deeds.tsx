import { Redirect, useLocalSearchParams } from 'expo-router';

/** Where the lists were before they had this name: old links still come here. */
export default function DeedsRoute() {
  const { tab } = useLocalSearchParams<{ tab?: string }>();
  return <Redirect href={{ pathname: '/lists', params: tab === undefined ? {} : { tab } }} />;
}

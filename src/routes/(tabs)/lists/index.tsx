import { DeedsScreen } from '@/features/lists/DeedsScreen';

export default function ListsRoute() {
  return <DeedsScreen />;
}

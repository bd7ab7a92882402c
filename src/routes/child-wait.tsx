/*
 * Shows the child's waiting screen at `/child-wait`, without any parameters.
 */
import { ChildWaitScreen } from '@/features/accounts/join/ChildWaitScreen';

export default function ChildWaitRoute() {
  return <ChildWaitScreen />;
}

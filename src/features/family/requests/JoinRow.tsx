import type { ChildJoinRequest } from '@/contracts/childJoin';
import { useDecideChildJoin } from '@/data/family/requests';
import { showActionToast } from '@/data/stores/actionToast';
import { haptics } from '@/ui/primitives/haptics';
import { QuestionRow } from './QuestionRow';

const KNOWN = { meta: 'Просит вход с нового устройства', yes: 'Пустить' };
const NEW = { meta: 'Просится в семью как ребёнок — нужно твоё согласие', yes: 'Даю согласие' };

export function JoinRow({ request: { id, displayName, known } }: { request: ChildJoinRequest }) {
  const decision = useDecideChildJoin();

  const answer = async (approve: boolean) => {
    await decision.mutateAsync({ requestId: id, approve, asKnown: known });
    if (!approve) return;
    haptics.success();
    showActionToast({ text: `${displayName} теперь в семье` });
  };

  return (
    <QuestionRow
      title={displayName}
      {...(known ? KNOWN : NEW)}
      decision={decision}
      onAnswer={answer}
    />
  );
}

import type { ChildJoinRequest } from '@/contracts/childJoin';
import { useJoinAnswer } from '@/ui/members/requestAnswers';
import { QuestionRow } from './QuestionRow';

const KNOWN = { meta: 'Просит вход с нового устройства', yes: 'Пустить' };
const NEW = { meta: 'Просится в семью как ребёнок — нужно твоё согласие', yes: 'Даю согласие' };

export function JoinRow({ request: { id, displayName, known } }: { request: ChildJoinRequest }) {
  const { decision, answer } = useJoinAnswer();
  const join = { requestId: id, asKnown: known, name: displayName };

  return (
    <QuestionRow
      title={displayName}
      {...(known ? KNOWN : NEW)}
      decision={decision}
      onAnswer={(approve) => answer({ ...join, approve })}
    />
  );
}

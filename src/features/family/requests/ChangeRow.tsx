import type { MemberChangeRequest } from '@/contracts/family';
import { useMembers } from '@/data/session/useMembers';
import { useChangeAnswer } from '@/ui/members/requestAnswers';
import { QuestionRow } from './QuestionRow';

const WORDS = {
  REMOVE: { wish: 'убрать тебя из семьи', yes: 'Уйти из семьи' },
  MAKE_CHILD: { wish: 'сделать тебя ребёнком', yes: 'Стать ребёнком' },
};

export function ChangeRow({
  request: { id, kind, requestedById },
}: {
  request: MemberChangeRequest;
}) {
  const { decision, answer } = useChangeAnswer();
  const requester = useMembers().get(requestedById)?.displayName ?? 'Взрослый';
  const { wish, yes } = WORDS[kind];

  return (
    <QuestionRow
      title={`${requester} просит ${wish}`}
      titleLines={2}
      meta="Без твоего ответа ничего не изменится"
      yes={yes}
      decision={decision}
      onAnswer={(accept) => answer({ requestId: id, accept, leaves: kind === 'REMOVE' })}
    />
  );
}

import { router } from 'expo-router';
import type { MemberChangeRequest } from '@/contracts/family';
import { useDecideMemberRequest } from '@/data/family/requests';
import { useMembers } from '@/data/session/useMembers';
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
  const decision = useDecideMemberRequest();
  const requester = useMembers().get(requestedById)?.displayName ?? 'Взрослый';
  const { wish, yes } = WORDS[kind];

  const answer = async (accept: boolean) => {
    await decision.mutateAsync({ requestId: id, accept });
    if (accept && kind === 'REMOVE') router.replace('/');
  };

  return (
    <QuestionRow
      title={`${requester} просит ${wish}`}
      titleLines={2}
      meta="Без твоего ответа ничего не изменится"
      yes={yes}
      decision={decision}
      onAnswer={answer}
    />
  );
}

/*
 * Shows a request to remove the reader from the family or to make them a child, and sends the
 * answer. Agreeing to removal first opens LeaveFamilySheet, and is sent only once confirmed there;
 * a refusal, or any answer about becoming a child, is sent at once.
 */
import { useState } from 'react';
import type { MemberChangeRequest } from '@/contracts/family';
import { useMembers } from '@/data/session/useMembers';
import { LeaveFamilySheet } from '@/ui/answers/LeaveFamilySheet';
import { useFamilyAnswer } from '@/ui/answers/useFamilyAnswer';
import { QuestionRow } from './QuestionRow';

/**
 * Keyed by the request's kind; `wish` completes the title after «просит».
 */
const WORDS = {
  REMOVE: { wish: 'убрать тебя из семьи', yes: 'Уйти из семьи' },
  MAKE_CHILD: { wish: 'сделать тебя ребёнком', yes: 'Стать ребёнком' },
};

type Props = { request: MemberChangeRequest; isOpen: boolean };

export function ChangeRow({ request: { id, kind, requestedById }, isOpen }: Props) {
  const { answer, ...state } = useFamilyAnswer({ inRow: true });
  const [isLeaving, setLeaving] = useState(false);
  const leaves = kind === 'REMOVE';
  const decide = (accept: boolean) =>
    answer({ kind: 'member-change', requestId: id, accept, leaves });
  // If the requester isn't found among the members, the title reads «Взрослый просит убрать тебя
  // из семьи».
  const requester = useMembers().get(requestedById)?.displayName ?? 'Взрослый';
  const { wish, yes } = WORDS[kind];

  return (
    <>
      <QuestionRow
        {...state}
        isOpen={isOpen}
        title={`${requester} просит ${wish}`}
        titleLines={2}
        meta="Без твоего ответа ничего не изменится"
        yes={yes}
        onAnswer={(accept) => (accept && leaves ? setLeaving(true) : decide(accept))}
      />
      <LeaveFamilySheet
        visible={isLeaving}
        onConfirm={() => decide(true)}
        onClose={() => setLeaving(false)}
      />
    </>
  );
}

/*
 * Turns a join request into a yes-or-no question, with the wording chosen from the request's
 * flags, and sends those same flags back with the answer.
 */
import type { ChildJoinRequest } from '@/contracts/childJoin';
import { useFamilyAnswer } from '@/ui/answers/useFamilyAnswer';
import { QuestionRow } from './QuestionRow';

const KNOWN = { meta: 'Просит вход с нового устройства', yes: 'Пустить' };
const GROWN_UP = { meta: 'Просится в семью: говорит, что уже есть 18', yes: 'Впустить' };
const NEW = { meta: 'Просится в семью как ребёнок — нужно твоё согласие', yes: 'Даю согласие' };

type Props = { request: ChildJoinRequest; isOpen: boolean };

export function JoinRow({ request, isOpen }: Props) {
  const { id: requestId, displayName: name, known: asKnown, grownUp } = request;
  // `state` is where the `busy` and `error` that QuestionRow requires come from.
  const { answer, ...state } = useFamilyAnswer({ inRow: true });

  // `known` wins over `grownUp`: a request with both gets KNOWN, and NEW is left for one with
  // neither.
  return (
    <QuestionRow
      {...(asKnown ? KNOWN : grownUp ? GROWN_UP : NEW)}
      {...state}
      isOpen={isOpen}
      title={name}
      titleLines={2}
      onAnswer={(approve) =>
        answer({ kind: 'child-join', requestId, approve, asKnown, grownUp, name })
      }
    />
  );
}

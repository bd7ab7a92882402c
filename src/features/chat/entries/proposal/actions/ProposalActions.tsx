import type { CardPayload } from '@/contracts/chat/cards';
import type { FormMembers } from '@/ui/recordForm/members';
import { OnceRead } from '@/ui/sheet/OnceRead';
import type { CardState } from '../cardState';
import { DecisionActions } from './DecisionActions';
import type { ActionsProps } from './pieces';
import { DuplicateActions, WhoActions } from './questions';

type Props = ActionsProps &
  Pick<CardState, 'duplicate' | 'whoQuestion'> & {
    payload: CardPayload;
    /** Number of replies to the card's actions so far. */
    replies: number;
    members: FormMembers;
    onFill: () => void;
  };

export function ProposalActions(props: Props) {
  const { payload, duplicate, whoQuestion, replies, members, onFill, ...actions } = props;
  if (!whoQuestion && !duplicate) {
    return <DecisionActions payload={payload} onFill={onFill} {...actions} />;
  }
  // Slow answers can bring these questions right under the finger of somebody who taps again.
  return (
    <OnceRead key={replies}>
      {whoQuestion ? (
        <WhoActions question={whoQuestion} members={members} {...actions} />
      ) : (
        duplicate && (
          <DuplicateActions duplicate={duplicate} timezone={payload.timezone} {...actions} />
        )
      )}
    </OnceRead>
  );
}

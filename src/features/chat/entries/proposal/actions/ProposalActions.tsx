import type { CardPayload } from '@/contracts/chat/cards';
import type { FormMembers } from '@/ui/recordForm/members';
import type { CardState } from '../cardState';
import { DecisionActions } from './DecisionActions';
import type { ActionsProps } from './pieces';
import { DuplicateActions, WhoActions } from './questions';

type Props = ActionsProps &
  Pick<CardState, 'duplicate' | 'whoQuestion'> & {
    payload: CardPayload;
    members: FormMembers;
    onFill: () => void;
  };

export function ProposalActions(props: Props) {
  const { payload, duplicate, whoQuestion, members, onFill, ...actions } = props;
  if (whoQuestion) return <WhoActions question={whoQuestion} members={members} {...actions} />;
  if (duplicate) {
    return <DuplicateActions duplicate={duplicate} timezone={payload.timezone} {...actions} />;
  }
  return <DecisionActions payload={payload} onFill={onFill} {...actions} />;
}

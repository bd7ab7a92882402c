export { InviteCard } from './InviteCard';
export {
  adultInviteMessage,
  botLink,
  childInviteMessage,
  type PersonalInvite,
  personalInviteMessage,
} from './inviteMessages';
export { type PendingInvite, stillPending } from './pendingInvites';
export { canCopy, copyText, personalShareNote, type ShareResult, shareText } from './share';
export { type AddedChild, useAddedChildren } from './useAddedChildren';

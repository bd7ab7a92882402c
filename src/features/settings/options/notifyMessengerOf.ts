import type { FamilyMember } from '@/contracts/members';

type Switches = Partial<Pick<FamilyMember, 'notifyMessenger' | 'notifyTelegram'>>;

/** Whether reminders go to the messenger, too. Older answers know the switch by its older name. */
export const notifyMessengerOf = ({ notifyMessenger, notifyTelegram }: Switches): boolean =>
  notifyMessenger ?? notifyTelegram ?? false;

import type { FamilyMember } from '@/contracts/members';

type Switches = Partial<Pick<FamilyMember, 'notifyMessenger' | 'notifyTelegram'>>;

/** Whether reminders go to the messenger, too. Older services use the switch's former name. */
export const notifyMessengerOf = ({ notifyMessenger, notifyTelegram }: Switches): boolean =>
  notifyMessenger ?? notifyTelegram ?? false;

import { ConfirmSheet, type ConfirmSpec } from '@/ui/settings/ConfirmSheet';

const LEAVING: ConfirmSpec = {
  title: 'Уйти из семьи?',
  points: [
    'Доступ отключится сразу: приложение, Telegram и напоминания',
    'Вернуться — только по новому приглашению',
  ],
  action: 'Уйти',
};

type Props = { visible: boolean; onConfirm: () => void; onClose: () => void };

/** Asks for confirmation before a member agrees to be removed from the family. */
export const LeaveFamilySheet = (props: Props) => <ConfirmSheet {...props} spec={LEAVING} />;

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

/** Before somebody agrees to be removed. */
export const LeaveFamilySheet = (props: Props) => <ConfirmSheet {...props} spec={LEAVING} />;

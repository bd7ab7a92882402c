import type { AssistantAction } from '@/contracts/chat/assistantActions';
import { settingsRoutes } from '@/ui/settings/settingsRoutes';

export type ActionLink = { action: AssistantAction; label: string; href: string };

const LINKS: Record<AssistantAction, Omit<ActionLink, 'action'> | null> = {
  INVITE: { label: 'Пригласить', href: '/family' },
  ADD_CHILD: { label: 'Добавить ребёнка', href: '/family' },
  PROFILE: { label: 'Профиль', href: '/profile' },
  NOTIFICATIONS: { label: 'Уведомления', href: settingsRoutes.notifications },
  PROACTIVE: { label: 'Тамиро пишет первым', href: settingsRoutes.proactive },
  TELEGRAM: { label: 'Мессенджеры', href: settingsRoutes.telegramConnect },
  PRIVACY: { label: 'Приватность и данные', href: settingsRoutes.privacy },
  ACCOUNT: { label: 'Вход и устройства', href: settingsRoutes.account },
  FAMILY_SETTINGS: { label: 'Настройки семьи', href: '/family-settings' },
  APPEARANCE: { label: 'Оформление', href: '/appearance' },
  HELP: { label: 'Помощь и документы', href: settingsRoutes.help },
  // Only for the messenger: people who read it here have already opened the app.
  OPEN_APP: null,
};

/** One link per screen, with the label of the first action that leads there. */
export function assistantActionLinks(actions: readonly AssistantAction[] = []): ActionLink[] {
  const links: ActionLink[] = [];
  for (const action of actions) {
    const link = LINKS[action];
    if (link && !links.some(({ href }) => href === link.href)) links.push({ action, ...link });
  }
  return links;
}

/*
 * Checks which links a list of actions leads to, and in which order.
 */
import type { AssistantAction } from '@/contracts/chat/assistantActions';
import { assistantActionLinks } from './assistantActionLinks';

// `INVITE` and `ADD_CHILD` share an address, so their order decides which label remains. An
// unknown name is skipped without losing the action after it.
test.each([
  [undefined, []],
  [['OPEN_APP'], []],
  [['INVITE', 'ADD_CHILD'], ['Пригласить /family']],
  [['ADD_CHILD', 'INVITE'], ['Добавить ребёнка /family']],
  [['OF_A_NEWER_SERVICE', 'PROFILE'], ['Профиль /profile']],
  [
    ['TELEGRAM', 'PROACTIVE'],
    ['Мессенджеры /settings/messengers?connect=1', 'Тамиро пишет первым /settings/proactive'],
  ],
])('%j leads to %j', (actions, links) => {
  const found = assistantActionLinks(actions as AssistantAction[] | undefined);
  expect(found.map(({ label, href }) => `${label} ${href}`)).toEqual(links);
});

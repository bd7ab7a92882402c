import type { Page } from '@playwright/test';
import { beginMonday, type Room, signInToRoom } from '../../chat/room';
import type { FamilyService } from '../../familyService';
import type { Picture } from '../picture';

type Step = (room: Room, service: FamilyService) => Promise<unknown>;

type Scene = {
  /** Messages that are sent one after another, before the chat opens. */
  said?: string[];
  /** Runs after `said`, still before the chat opens: `room.give(…)`, `room.api.act(…)`. */
  before?: Step;
  /** Runs in the open chat. */
  after?: Step;
  /** The history never loads. */
  isLoading?: boolean;
};

const rooms = new WeakMap<Page, Room>();

/** Runs in the page. The list is invisible until it has scrolled to its end. */
function hasOpened() {
  if (document.querySelector('[role=progressbar]')) return false;
  const words = document.querySelector('[data-testid=chat-list] [dir]');
  return words?.checkVisibility({ opacityProperty: true }) ?? true;
}

/** Анна's chat on Monday morning. */
export const conversation = (
  name: string,
  { said = [], before, after, isLoading }: Scene,
): Picture => ({
  name: `chat: ${name}`,
  route: '/chat',
  async before(page, service) {
    await beginMonday(service);
    const room = await signInToRoom(page, service);
    rooms.set(page, room);
    for (const text of said) await room.api.ask(text);
    await before?.(room, service);
  },
  async after(page, service) {
    const room = rooms.get(page) as Room;
    await room.field.waitFor();
    if (!isLoading) await page.waitForFunction(hasOpened);
    await after?.(room, service);
  },
});

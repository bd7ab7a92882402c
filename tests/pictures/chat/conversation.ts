import type { Page } from '@playwright/test';
import { beginMonday, type Room, signInToRoom } from '../../chat/room';
import type { FamilyService } from '../../familyService';
import type { Picture } from '../picture';

type Step = (room: Room, service: FamilyService) => Promise<unknown>;

type Scene = {
  /** Said one after another before the chat opens. */
  said?: string[];
  /** After `said`, past the screen: `room.give(…)`, `room.api.act(…)`. */
  before?: Step;
  /** In the open chat. */
  after?: Step;
};

const rooms = new WeakMap<Page, Room>();

/** Анна's chat on Monday morning. */
export const conversation = (name: string, { said = [], before, after }: Scene): Picture => ({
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
    if (after) await after(room, service);
    else if (said.length > 0 || before) await answersShown(page);
  },
});

/** The list is transparent until it has found its end, which takes a busy machine a while. */
const answersShown = (page: Page) =>
  page
    .waitForFunction(
      () =>
        document
          .querySelector('[data-testid^="answer-"]')
          ?.checkVisibility({ opacityProperty: true }),
      null,
      { timeout: 10_000 },
    )
    // A picture may be of a chat without any.
    .catch(() => {});

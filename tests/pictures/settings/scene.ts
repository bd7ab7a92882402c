import type { FamilyService } from '../../familyService';
import { signInAs } from '../../lists/chores';
import { type Settings, settingsOn } from '../../settings/settings';
import type { Picture } from '../picture';

type Scene = {
  first?: (service: FamilyService) => Promise<unknown>;
  next?: (settings: Settings, service: FamilyService) => Promise<unknown>;
};

/** One of Анна's settings screens, on the way to what the picture shows. */
export const settingsScene = (
  name: string,
  route: string,
  { first, next }: Scene = {},
): Picture => ({
  name: `settings: ${name}`,
  route,
  async before(page, service) {
    await first?.(service);
    await signInAs('Анна', page, service);
  },
  async after(page, service) {
    const settings = settingsOn(page);
    await settings.button('Назад').waitFor();
    await next?.(settings, service);
  },
});

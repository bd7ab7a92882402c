/*
 * Describes screenshots of the privacy settings, above all of the consent: given, lapsed, refused
 * by the service, given for a child, or unknown. `as` first brings the service into the wanted
 * state and then signs the person in. `after` waits for a text or button of that state, because
 * the status is loaded from the service and a screenshot could come too early.
 */
import type { Page } from '@playwright/test';
import type { FamilyService } from '../../familyService';
import { signInAs } from '../../people';
import type { Picture } from '../picture';

const route = '/settings/privacy';
const CONSENT = '/families/members/self/consent';
const ASK = 'Дать согласие на обработку';

/**
 * The extra steps run one by one before the sign-in, so a lapsed consent or a fault is there when
 * the page first asks.
 */
const as =
  (who: 'Анна' | 'Лёва', ...more: ((service: FamilyService) => Promise<unknown>)[]) =>
  async (page: Page, service: FamilyService) => {
    for (const step of more) await step(service);
    await signInAs(who, page, service);
  };

const lapse = (memberId: string) => (service: FamilyService) => service.lapseConsent(memberId);
/**
 * Drops just the reading of the consent, and does so on repeated tries too, so the status stays
 * unknown.
 */
const hide = (service: FamilyService) =>
  service.spoil({ path: CONSENT, method: 'GET', connection: 'drop', times: null });

/** On a busy machine the ring would disappear before the screenshot, so its timer gets longer. */
const holdRing = (page: Page) =>
  page.addInitScript(() => {
    // An init script runs before the page's own scripts, so the app gets the longer timer from the
    // start. Only a delay of 2800 is changed, to 60 seconds.
    const wait = window.setTimeout;
    Object.assign(window, {
      setTimeout: (run: () => void, ms: number) => wait(run, ms === 2800 ? 60_000 : ms),
    });
  });

const openStep = (page: Page) => page.getByRole('button', { name: ASK }).click();

export const privacyPictures: Picture[] = [
  {
    name: 'settings: privacy',
    route,
    before: as('Анна'),
    after: (page) => page.getByText('Отозвать согласие').waitFor(),
  },
  {
    name: 'settings: consent that a link points at',
    route: `${route}?section=consent`,
    async before(page, service) {
      await as('Анна', lapse('demo-anna'))(page, service);
      // Belongs in `before`, since an init script has no effect on a page that is already open.
      await holdRing(page);
    },
    after: (page) => page.getByRole('button', { name: ASK }).waitFor(),
  },
  {
    name: 'settings: what the consent is about',
    route,
    before: as('Анна', lapse('demo-anna')),
    after: openStep,
  },
  {
    name: 'settings: consent refused by the service',
    route,
    before: as('Анна', lapse('demo-anna'), (service) =>
      service.spoil({ path: CONSENT, method: 'POST', status: 503, message: 'Минутку, чиним' }),
    ),
    async after(page) {
      await openStep(page);
      // `exact` is needed because «Дать согласие» is also the beginning of the label in `ASK`.
      await page.getByRole('button', { name: 'Дать согласие', exact: true }).click();
      await page.getByText('Минутку, чиним').waitFor();
    },
  },
  {
    name: 'settings: consent for a child',
    route,
    before: as('Лёва', lapse('demo-leva')),
    after: (page) => page.getByText(/^Согласие за несовершеннолетнего/).waitFor(),
  },
  {
    name: 'settings: consent unknown',
    route,
    before: as('Анна', hide),
    after: (page) => page.getByText('Статус не загрузился').waitFor(),
  },
];

import { MS_PER_DAY } from '@/contracts/rules/zonedTime';
import { talk } from '../assistant/hear';
import { addMember, consentNow } from '../members/newMember';
import { hashPassword } from '../store/secrets';
import type { Service } from '../store/service';
import { fillDemoRecords } from './demoRecords';

/** The account of Анна, an adult of the demo family. */
export const DEMO_ACCOUNT = { email: 'anna@tamiro.example', password: 'semya-2024' };
/** Her husband's account, to see the family from the other side. */
export const DEMO_SECOND_ACCOUNT = { email: 'konstantin@tamiro.example', password: 'semya-2024' };

/** The family's invite: an adult joins with it, a child can ask to. */
export const DEMO_FAMILY_CODE = 'SEMYA2';
/** Signs in Лёва on his own phone. */
export const DEMO_CHILD_CODE = 'LEVA22';

const FAMILY_ID = 'demo-family';
const LIVES_MS = 365 * MS_PER_DAY;

export function fillDemo(service: Service) {
  const { store, now } = service;
  const createdAt = now().toISOString();
  // A cheap hash: the password is public, and tests sign in hundreds of times.
  const passwordHash = hashPassword(DEMO_ACCOUNT.password, 2);

  store.families.put({
    id: FAMILY_ID,
    familyId: FAMILY_ID,
    name: 'Соколовы',
    timezone: 'Europe/Moscow',
    createdAt,
    deletion: null,
    requestKey: null,
    rewardsStarted: true,
  });
  const account = (email: string) => ({ email, emailVerified: true, emailLoginReady: true });
  const adult = (daysHere: number) => ({
    passwordHash,
    consent: consentNow(service),
    joinedAt: new Date(now().getTime() - daysHere * MS_PER_DAY).toISOString(),
  });
  const child = { consent: consentNow(service, true) };

  const anna = addMember(
    service,
    FAMILY_ID,
    {
      id: 'demo-anna',
      displayName: 'Анна',
      role: 'ADULT',
      aliases: ['мама'],
      ...account(DEMO_ACCOUNT.email),
    },
    adult(400),
  );
  const konstantin = addMember(
    service,
    FAMILY_ID,
    {
      id: 'demo-konstantin',
      displayName: 'Константин Александрович',
      role: 'ADULT',
      aliases: ['папа', 'Костя'],
      ...account(DEMO_SECOND_ACCOUNT.email),
    },
    adult(399),
  );
  const leva = addMember(
    service,
    FAMILY_ID,
    { id: 'demo-leva', displayName: 'Лёва', role: 'CHILD', aliases: ['сын', 'Лев'] },
    child,
  );
  const elizaveta = addMember(
    service,
    FAMILY_ID,
    { id: 'demo-elizaveta', displayName: 'Елизавета', role: 'CHILD', aliases: ['Лиза', 'дочка'] },
    child,
  );

  const expiresAt = new Date(now().getTime() + LIVES_MS).toISOString();
  const code = { familyId: FAMILY_ID, expiresAt, uses: 0 };
  store.codes.put({ id: DEMO_FAMILY_CODE, kind: 'family', memberId: anna.id, ...code });
  store.codes.put({ id: DEMO_CHILD_CODE, kind: 'child', memberId: leva.id, ...code });

  fillDemoRecords(service, { anna, konstantin, leva, elizaveta });
  for (const text of ['Что завтра?', 'Окулист в пятницу в 16:40']) talk(service, anna, text);
}

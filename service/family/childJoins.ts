import {
  type AskToJoinRequest,
  childJoinCreatedSchema,
  childJoinDecisionSchema,
  childJoinGrownUpSchema,
  childJoinRequestSchema,
  childJoinStatusRequestSchema,
  childJoinStatusResponseSchema,
  pendingChildJoinsResponseSchema,
} from '@/contracts/childJoin';
import { isSameName } from '@/contracts/rules/nameKey';
import { MS_PER_DAY } from '@/contracts/rules/zonedTime';
import type { Endpoints } from '../endpoints';
import { usableCode } from '../members/codes';
import { addMember, consentNow } from '../members/newMember';
import { adultsOf, asAdult, asProvenAdult } from '../members/relatives';
import { signIn } from '../members/sessions';
import { heading, tell } from '../messages/chatBook';
import { closeDecided } from '../messages/decisions';
import { found, Refusal } from '../store/refusal';
import type { ChildJoinRow, CodeRow, MemberRow } from '../store/rows';
import { newId, newToken } from '../store/secrets';
import type { Service } from '../store/service';

/**
 * A request stays open for a day. Once it is approved, the phone that asked has another day to sign
 * in.
 */
const aDayFrom = (now: Date) => new Date(now.getTime() + MS_PER_DAY).toISOString();

const isLate = ({ now }: Service, { expiresAt }: ChildJoinRow) => new Date(expiresAt) <= now();

const isOpen = (service: Service, request: ChildJoinRow) =>
  request.status === 'pending' && !isLate(service, request);

export const openJoins = (service: Service, familyId: string) =>
  service.store.childJoins.ofFamily(familyId).filter((request) => isOpen(service, request));

const childrenOf = ({ store }: Service, familyId: string) =>
  store.members.ofFamily(familyId).filter(({ profile }) => profile.role === 'CHILD');

/**
 * The child of the family who asks from a new device. Also a child of this name who was added after
 * the request: by a parent, or by approving a request from another phone.
 */
export const knownChild = (
  service: Service,
  { familyId, childId, displayName, createdAt }: ChildJoinRow,
) =>
  childrenOf(service, familyId).find(({ id, profile, joinedAt }) =>
    childId
      ? id === childId
      : joinedAt >= createdAt && isSameName(profile.displayName, displayName),
  );

/**
 * The child whom a typed name means: «Лев» is Лёва, unless another child has exactly that name.
 * Looked up only when the request is made. If somebody takes the name later, an approval still lets
 * in the child whom the adults read about.
 */
function childCalled(service: Service, familyId: string, typed: string) {
  const children = childrenOf(service, familyId);
  const named = children.find(({ profile }) => isSameName(profile.displayName, typed));
  const nicknamed = children.filter(({ profile }) =>
    profile.aliases.some((alias) => isSameName(alias, typed)),
  );
  return named ?? (nicknamed.length === 1 ? nicknamed[0] : undefined);
}

/**
 * Approves or declines a request to join. For a child, the approving adult also consents as the
 * guardian.
 */
export function decideChildJoin(
  service: Service,
  me: MemberRow,
  request: ChildJoinRow,
  approve: boolean,
) {
  const { store } = service;
  if (!isOpen(service, request)) throw new Refusal(409, 'Эту просьбу уже решили');
  const known = knownChild(service, request);
  if (approve && !known) asProvenAdult(me);

  closeQuestion(service, request, approve ? 'Впустили.' : 'Не впустили.');
  if (!approve) return store.childJoins.put({ ...request, status: 'declined' });

  const { familyId, displayName, ownConsent, inviteCode } = request;
  const newcomer =
    known ??
    (ownConsent
      ? addMember(
          service,
          familyId,
          { displayName, role: 'ADULT' },
          { consent: ownConsent, inviteCode },
        )
      : addMember(
          service,
          familyId,
          { displayName, role: 'CHILD' },
          { consent: consentNow(service, true) },
        ));
  for (const adult of adultsOf(service, familyId).filter(({ id }) => id !== me.id)) {
    const blocks = [heading(`${me.profile.displayName}: ${displayName} теперь с нами`)];
    tell(service, adult, { kind: 'child_join_done', blocks, buttons: [] });
  }
  return store.childJoins.put({
    ...request,
    status: 'approved',
    memberId: newcomer.id,
    approvedById: me.id,
    expiresAt: aDayFrom(service.now()),
  });
}

const closeQuestion = (service: Service, { id, familyId }: ChildJoinRow, outcome: string) =>
  closeDecided(
    service,
    familyId,
    (one) => one.type === 'child_join' && one.requestId === id,
    outcome,
  );

function askAdults(service: Service, request: ChildJoinRow) {
  const { id, familyId, displayName } = request;
  const asKnown = knownChild(service, request) !== undefined;
  const wish = request.ownConsent ? 'просится в семью как взрослый' : 'просится в семью';
  const question = `${displayName} ${asKnown ? 'просит войти с нового устройства' : wish}`;
  const action = { type: 'child_join', requestId: id, asKnown } as const;
  for (const adult of adultsOf(service, familyId)) {
    tell(service, adult, {
      kind: 'child_join',
      blocks: [heading(question)],
      buttons: [
        { label: 'Впустить', action: { ...action, approve: true }, used: false },
        { label: 'Не впускать', action: { ...action, approve: false }, used: false },
      ],
    });
  }
}

type Question = Pick<
  ChildJoinRow,
  'familyId' | 'inviteCode' | 'displayName' | 'childId' | 'expiresAt'
>;

function ask(service: Service, question: Question, requestKey?: string) {
  const request: ChildJoinRow = {
    ...question,
    id: newId(),
    token: newToken(),
    requestKey,
    status: 'pending',
    memberId: null,
    createdAt: service.now().toISOString(),
  };
  service.store.childJoins.put(request);
  askAdults(service, request);
  return request;
}

/**
 * Replaces a pending request. The new one gets an id of its own, so that approving the outdated
 * question lets nobody in.
 */
function askAnew(
  service: Service,
  request: ChildJoinRow,
  change: Partial<ChildJoinRow>,
  outcome: string,
) {
  closeQuestion(service, request, outcome);
  service.store.childJoins.remove(request.id);
  const corrected = service.store.childJoins.put({ ...request, ...change, id: newId() });
  askAdults(service, corrected);
  return corrected;
}

/**
 * The request of this phone, so that the adults get a single question. A retry after a lost
 * response returns the same request. With another name or family, the pending one is corrected.
 * After a refusal it is a new one: «Нет» may have been pressed by accident.
 * The name alone proves nothing. Otherwise anybody who knows it could sign in with the approval of
 * another phone. An approval of one name doesn't let in another either, unless it came before the
 * correction and the new child has already been added.
 */
function askOnce(
  service: Service,
  { id: inviteCode, familyId }: CodeRow,
  { displayName: typed, requestKey }: AskToJoinRequest,
) {
  const child = childCalled(service, familyId, typed);
  const displayName = child?.profile.displayName ?? typed;
  const before = requestKey ? ofPhone(service, requestKey) : [];
  const isAdded = (one: ChildJoinRow) => !child && one.memberId !== null && !one.childId;
  const same = before.find(
    (one) =>
      one.familyId === familyId && (isSameName(one.displayName, displayName) || isAdded(one)),
  );
  if (same) return same;

  const expiresAt = aDayFrom(service.now());
  const question = { familyId, inviteCode, displayName, childId: child?.id, expiresAt };
  const waiting = before.find((one) => isOpen(service, one));
  if (!waiting) return ask(service, question, requestKey);
  return askAnew(service, waiting, question, 'Просьбу исправили.');
}

/** The requests of a phone, except those that were declined or have expired. */
const ofPhone = (service: Service, requestKey: string) =>
  service.store.childJoins
    .where('requestKey', requestKey)
    .filter((one) => one.status !== 'declined' && !isLate(service, one));

/**
 * Withdraws the request of a child who has signed in with their own code: a late approval would add
 * a child who doesn't exist.
 */
export function withdrawQuestion(service: Service, requestKey: string) {
  for (const request of ofPhone(service, requestKey)) {
    closeQuestion(service, request, 'Уже не нужно: вход по личному коду.');
    service.store.childJoins.remove(request.id);
  }
}

export function childJoinEndpoints(service: Service, { open, member }: Endpoints) {
  const { store } = service;

  open(
    'POST /auth/child-requests',
    { body: childJoinRequestSchema, reply: childJoinCreatedSchema },
    ({ body }) => {
      const code = usableCode(service, ['family'], body.code);
      const request = askOnce(service, code, body);
      const familyName = found(store.families.get(code.familyId)).name;
      return { token: request.token, familyName, expiresAt: request.expiresAt };
    },
  );

  open(
    'POST /auth/child-requests/status',
    { body: childJoinStatusRequestSchema, reply: childJoinStatusResponseSchema },
    ({ body }) => {
      const [request] = store.childJoins.where('token', body.token ?? '');
      if (request?.status === 'declined') return { status: 'declined' as const };
      if (!request || isLate(service, request)) return { status: 'expired' as const };
      if (request.memberId) {
        return { status: 'approved' as const, session: signIn(service, request.memberId) };
      }
      return { status: 'pending' as const, grownUp: request.ownConsent && true };
    },
  );

  open('POST /auth/child-requests/grown-up', { body: childJoinGrownUpSchema }, ({ body }) => {
    const [request] = store.childJoins.where('token', body.token);
    if (!request || !isOpen(service, request)) {
      throw new Refusal(409, 'На эту просьбу уже ответили');
    }
    if (request.ownConsent) return;
    if (knownChild(service, request)) {
      throw new Refusal(
        409,
        'В семье есть ребёнок с таким именем. Попроси взрослых нажать «Нет» и войди заново.',
      );
    }
    askAnew(service, request, { ownConsent: consentNow(service) }, 'Говорит, что уже есть 18.');
  });

  member('GET /families/child-joins', { reply: pendingChildJoinsResponseSchema }, ({ me }) => {
    const requests = openJoins(service, me.familyId).map((one) => ({
      ...one,
      known: knownChild(service, one) !== undefined,
      grownUp: one.ownConsent && true,
    }));
    return { requests: me.profile.role === 'ADULT' ? requests : [] };
  });

  member(
    'POST /families/child-joins/:requestId/decision',
    { body: childJoinDecisionSchema },
    ({ me, body, part }) => {
      asAdult(me);
      const request = store.childJoins.get(part('requestId'));
      if (request?.familyId !== me.familyId) throw new Refusal(404, 'Такой просьбы нет');
      if (body.approve && request.ownConsent && !body.grownUp) {
        throw new Refusal(409, 'Это взрослый, а не ребёнок. Обнови приложение и ответь ещё раз.');
      }
      decideChildJoin(service, me, request, body.approve);
    },
  );
}

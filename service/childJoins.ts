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
import { heading, tell } from './chatBook';
import { usableCode } from './codes';
import { closeDecided } from './decisions';
import type { Endpoints } from './endpoints';
import { addMember, consentNow } from './newMember';
import { found, Refusal } from './refusal';
import { adultsOf, asAdult, asProvenAdult } from './relatives';
import type { ChildJoinRow, CodeRow, MemberRow } from './rows';
import { newId, newToken } from './secrets';
import type { Service } from './service';
import { signIn } from './sessions';

/** A request waits for a day, and a yes for the phone that asked. */
const aDayFrom = (now: Date) => new Date(now.getTime() + MS_PER_DAY).toISOString();

const isLate = ({ now }: Service, { expiresAt }: ChildJoinRow) => new Date(expiresAt) <= now();

const isOpen = (service: Service, request: ChildJoinRow) =>
  request.status === 'pending' && !isLate(service, request);

export const openJoins = (service: Service, familyId: string) =>
  service.store.childJoins.ofFamily(familyId).filter((request) => isOpen(service, request));

const childrenOf = ({ store }: Service, familyId: string) =>
  store.members.ofFamily(familyId).filter(({ profile }) => profile.role === 'CHILD');

/**
 * The child of the family who asks from a new device. Also one who has come since the question was
 * asked: a parent may have added the child, or said yes to them on another phone.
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
 * «Лев» is Лёва, if no other child is called so at home. Settled when the question is asked: whoever
 * takes a name or nickname later, a yes lets in whom the adults have read.
 */
function childCalled(service: Service, familyId: string, typed: string) {
  const children = childrenOf(service, familyId);
  const named = children.find(({ profile }) => isSameName(profile.displayName, typed));
  const nicknamed = children.filter(({ profile }) =>
    profile.aliases.some((alias) => isSameName(alias, typed)),
  );
  return named ?? (nicknamed.length === 1 ? nicknamed[0] : undefined);
}

/** Lets somebody into the family: for a child, the adult who approves stands for the guardian. */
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
 * Another question in place of the one that waits. It has an id of its own: whoever still reads the
 * old one says yes to nobody.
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
 * The same phone asks again when the answer got lost, and the adults have one question about it.
 * Under another name, or in another family, it is corrected. After a no it is a new one, which may
 * have been pressed by accident. The name alone proves nothing: whoever knows it would come in with
 * the yes to another phone. Nor does a yes to one name let in another, unless it was quicker than the
 * correction, and a new child is there already.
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

/** What a phone has asked, unless the answer was no or has come too late. */
const ofPhone = (service: Service, requestKey: string) =>
  service.store.childJoins
    .where('requestKey', requestKey)
    .filter((one) => one.status !== 'declined' && !isLate(service, one));

/** The child came in by a code of their own: a late yes would add somebody who isn't there. */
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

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

const REQUEST_LIVES_MS = 24 * 3_600_000;

const isOpen = ({ now }: Service, { status, expiresAt }: ChildJoinRow) =>
  status === 'pending' && new Date(expiresAt) > now();

export const openJoins = (service: Service, familyId: string) =>
  service.store.childJoins.ofFamily(familyId).filter((request) => isOpen(service, request));

/**
 * The child of the family who asks from a new device. Found anew each time: since the question was
 * asked, a parent may have added the child, or said yes to them on another phone.
 */
export const knownChild = ({ store }: Service, { familyId, displayName }: ChildJoinRow) =>
  store.members
    .ofFamily(familyId)
    .find(
      ({ profile }) => profile.role === 'CHILD' && isSameName(profile.displayName, displayName),
    );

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
  return store.childJoins.put({ ...request, status: 'approved', memberId: newcomer.id });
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

function ask(
  service: Service,
  { id: inviteCode, familyId }: CodeRow,
  { displayName, requestKey }: AskToJoinRequest,
) {
  const { store } = service;
  const now = service.now();
  const request: ChildJoinRow = {
    id: newId(),
    familyId,
    token: newToken(),
    requestKey,
    inviteCode,
    displayName,
    status: 'pending',
    memberId: null,
    createdAt: now.toISOString(),
    expiresAt: new Date(now.getTime() + REQUEST_LIVES_MS).toISOString(),
  };
  store.childJoins.put(request);
  askAdults(service, request);
  return request;
}

/**
 * The same phone asks again when the answer got lost, and the adults have one question about it.
 * After a no it is a new one, which may have been pressed by accident. The name alone proves
 * nothing: whoever knows it would come in with the yes to another phone.
 */
const askedBefore = (
  service: Service,
  { familyId }: CodeRow,
  { displayName, requestKey }: AskToJoinRequest,
) =>
  requestKey === undefined
    ? undefined
    : service.store.childJoins
        .where('requestKey', requestKey)
        .find(
          (one) =>
            one.familyId === familyId &&
            isSameName(one.displayName, displayName) &&
            (isOpen(service, one) || one.status === 'approved'),
        );

export function childJoinEndpoints(service: Service, { open, member }: Endpoints) {
  const { store } = service;

  open(
    'POST /auth/child-requests',
    { body: childJoinRequestSchema, reply: childJoinCreatedSchema },
    ({ body }) => {
      const code = usableCode(service, ['family'], body.code);
      const request = askedBefore(service, code, body) ?? ask(service, code, body);
      const familyName = found(store.families.get(code.familyId)).name;
      return { token: request.token, familyName, expiresAt: request.expiresAt };
    },
  );

  open(
    'POST /auth/child-requests/status',
    { body: childJoinStatusRequestSchema, reply: childJoinStatusResponseSchema },
    ({ body, now }) => {
      const [request] = store.childJoins.where('token', body.token ?? '');
      if (request?.status === 'approved' && request.memberId) {
        return { status: 'approved' as const, session: signIn(service, request.memberId) };
      }
      const isLate = !request || new Date(request.expiresAt) <= now;
      if (request?.status === 'declined') return { status: 'declined' as const };
      if (isLate) return { status: 'expired' as const };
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
    closeQuestion(service, request, 'Говорит, что уже есть 18.');
    // Another question: who still reads the old one consents for a child, and lets no adult in.
    store.childJoins.remove(request.id);
    const corrected = { ...request, id: newId(), ownConsent: consentNow(service) };
    askAdults(service, store.childJoins.put(corrected));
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

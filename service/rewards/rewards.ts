/*
 * Keeps a family's prizes, the children's requests for them and the stars that pay. A child's
 * request reserves its price and puts a question to the adults; their decision books the stars,
 * closes the request and its questions, and archives a prize that can be won once. An adult's gift
 * takes the same path, but is decided at once. Reserved stars stay in the balance until the grant:
 * they are worked out from the open requests, not stored. Endpoints check the role and the family
 * first, then change the store.
 */
import { STAR_HISTORY_LIMIT } from '@/contracts/constants';
import {
  createPrizeRequestSchema,
  decidePrizeRequestSchema,
  requestPrizeRequestSchema,
  rewardsOverviewSchema,
  setGoalRequestSchema,
  starBonusRequestSchema,
  updatePrizeRequestSchema,
} from '@/contracts/rewards';
import { prizeQuestionText } from '@/contracts/starWording';
import type { Endpoints } from '../endpoints';
import { adultsOf, asAdult, childOf } from '../members/relatives';
import { heading, tell } from '../messages/chatBook';
import { closeDecided } from '../messages/decisions';
import { found, Refusal } from '../store/refusal';
import type { MemberRow, PrizeRequestRow, PrizeRow } from '../store/rows';
import { newId } from '../store/secrets';
import type { Service } from '../store/service';
import { balanceOf, bookStars } from './stars';

/** Decides a request. A granted prize is paid for and, if it can be won only once, archived. */
export function decidePrize(service: Service, request: PrizeRequestRow, grant: boolean) {
  const { store } = service;
  // A request is decided once: a second adult who answers later gets 409, and the stars aren't
  // taken twice.
  if (request.status !== 'REQUESTED') throw new Refusal(409, 'Эту просьбу уже решили');
  if (grant) {
    const { memberId, price, prizeTitle } = request;
    // A fine may have lowered the balance since the request was opened, so it is checked again.
    // The whole balance counts here, since this request's own price is among the reserved stars:
    // with 8 stars and a price of 8, subtracting them would refuse it. The refusal comes before
    // any change, so the request stays open.
    if (balanceOf(service, memberId) < price)
      throw new Refusal(409, 'На этот приз не хватает звёзд');
    bookStars(service, found(store.members.get(memberId)), {
      delta: -price,
      kind: 'PRIZE',
      title: prizeTitle,
    });
  }
  // This has to come before the archiving, which declines whatever requests for the prize are
  // still open, and would decline this one too.
  closeRequest(service, request, grant);
  const prize = store.prizes.get(request.prizeId);
  if (grant && prize && !prize.repeatable) archivePrize(service, prize);
}

/**
 * Moves no stars: whoever grants must have booked the payment already. The questions in the
 * adults' chats are found by the request's id, so they close whichever adult decided, and also
 * when the prize is deleted.
 */
export function closeRequest(service: Service, request: PrizeRequestRow, grant: boolean) {
  service.store.prizeRequests.put({ ...request, status: grant ? 'GRANTED' : 'DECLINED' });
  closeDecided(
    service,
    request.familyId,
    (one) => one.type === 'prize_decide' && one.requestId === request.id,
    grant ? 'Приз выдан.' : 'Приз не выдан — звёзды остались на месте.',
  );
}

/** Archives a prize, and declines the other requests for it. */
function archivePrize(service: Service, prize: PrizeRow) {
  const { store } = service;
  store.prizes.put({ ...prize, archived: true });
  // The requests of all the family's children are gone through. The list is a filtered copy, taken
  // before the first of them is closed.
  for (const request of openRequests(service, prize.familyId)) {
    if (request.prizeId === prize.id) closeRequest(service, request, false);
  }
}

export const openRequests = ({ store }: Service, familyId: string) =>
  store.prizeRequests.ofFamily(familyId).filter((one) => one.status === 'REQUESTED');

const requestsOf = (service: Service, child: MemberRow) =>
  openRequests(service, child.familyId).filter((one) => one.memberId === child.id);

/** Opens a request, which reserves the prize's current price. */
function openRequest(service: Service, child: MemberRow, { id, title, price }: PrizeRow) {
  // Adds up the child's open requests for all prizes. With 12 stars and an open request for 8,
  // only 4 are free, so a prize for 5 is refused although the balance still says 12.
  const held = requestsOf(service, child).reduce((sum, one) => sum + one.price, 0);
  if (balanceOf(service, child.id) - held < price) {
    throw new Refusal(409, 'На этот приз пока не хватает звёзд');
  }
  // The title and price are copied, so a later edit of the prize changes neither the question nor
  // what the child pays.
  return service.store.prizeRequests.put({
    id: newId(),
    familyId: child.familyId,
    prizeId: id,
    prizeTitle: title,
    memberId: child.id,
    price,
    status: 'REQUESTED',
    createdAt: service.now().toISOString(),
  });
}

function askAdults(service: Service, child: MemberRow, { id, prizeTitle, price }: PrizeRequestRow) {
  const question = prizeQuestionText(child.profile.displayName, prizeTitle, price);
  const action = { type: 'prize_decide', requestId: id } as const;
  // Each adult gets a question of their own, but all of them carry the same request id, by which
  // one decision closes them all.
  for (const adult of adultsOf(service, child.familyId)) {
    tell(service, adult, {
      kind: 'prize_ask',
      blocks: [heading(question)],
      buttons: [
        { label: 'Выдать', action: { ...action, grant: true }, used: false },
        { label: 'Не сейчас', action: { ...action, grant: false }, used: false },
      ],
    });
  }
}

/**
 * Rewards start with the first prize, star or task that earns one. Without the task, the app
 * wouldn't show the adults what children report as done.
 */
const haveStarted = ({ store }: Service, familyId: string) =>
  found(store.families.get(familyId)).rewardsStarted ||
  store.stars.ofFamily(familyId).length > 0 ||
  store.events.ofFamily(familyId).some((event) => event.rewardStars);

export function rewardsEndpoints(service: Service, { member }: Endpoints) {
  const { store } = service;

  /** Children request prizes for themselves, adults for a child whom they name. */
  const askerOf = (me: MemberRow, memberId = me.id) =>
    childOf(service, memberId === me.id ? me : asAdult(me), memberId);

  // A prize that is unknown, archived or another family's gives the same 404, so the answer
  // doesn't tell which it was.
  const prizeOf = (me: MemberRow, prizeId: string) => {
    const prize = store.prizes.get(prizeId);
    if (prize?.familyId !== me.familyId || prize.archived)
      throw new Refusal(404, 'Приз уже убрали');
    return prize;
  };

  member('GET /rewards', { reply: rewardsOverviewSchema }, ({ me: { familyId } }) => {
    const members = store.members.ofFamily(familyId);
    // Reversed so that the latest entries come first, since both lists below are cut from the
    // start. Wins are filtered before the cut: many bonuses or tasks can't push them out.
    const stars = store.stars.ofFamily(familyId).reverse();
    // Goals are matched against this list, so a goal whose prize was archived disappears from the
    // overview while the child's row still holds it.
    const prizes = store.prizes.ofFamily(familyId).filter((prize) => !prize.archived);
    const children = members.filter((one) => one.profile.role === 'CHILD');
    return {
      balances: children.map(({ id }) => ({ memberId: id, stars: balanceOf(service, id) })),
      prizes,
      requests: openRequests(service, familyId),
      history: stars.slice(0, STAR_HISTORY_LIMIT),
      started: haveStarted(service, familyId),
      goals: children.flatMap(({ id, goalPrizeId }) =>
        prizes.some((prize) => prize.id === goalPrizeId)
          ? [{ memberId: id, prizeId: goalPrizeId ?? '' }]
          : [],
      ),
      prizeWins: stars.filter((entry) => entry.kind === 'PRIZE').slice(0, STAR_HISTORY_LIMIT),
    };
  });

  member('POST /rewards/prizes', { body: createPrizeRequestSchema }, ({ me, body }) => {
    const { familyId } = asAdult(me, 'Призы придумывают взрослые');
    // The body is spread first, so it can't set the id, the family or the archived mark.
    store.prizes.put({ ...body, id: newId(), familyId, archived: false });
    // The flag outlives the prize: rewards stay started after the last one is deleted.
    store.families.put({ ...found(store.families.get(familyId)), rewardsStarted: true });
  });

  member('PATCH /rewards/prizes/:prizeId', { body: updatePrizeRequestSchema }, (call) => {
    const { me, body, part } = call;
    // Open requests keep the price they were made at; the new one applies to later requests.
    store.prizes.put({ ...prizeOf(asAdult(me), part('prizeId')), ...body });
  });

  member('DELETE /rewards/prizes/:prizeId', {}, ({ me, part }) => {
    archivePrize(service, prizeOf(asAdult(me), part('prizeId')));
  });

  member('POST /rewards/requests', { body: requestPrizeRequestSchema }, ({ me, body }) => {
    // An adult who names nobody is taken for the asker, and gets 400 for not being a child.
    const child = askerOf(me, body.memberId);
    const prize = prizeOf(me, body.prizeId);
    // Asking again for the same prize neither reserves its price twice nor sends the adults
    // another question.
    const known = requestsOf(service, child).find((one) => one.prizeId === prize.id);
    // A gift without an earlier request opens one too, so it can't spend stars reserved for
    // another prize: with 12 stars and 8 reserved, a gift for 5 is refused.
    const request = known ?? openRequest(service, child, prize);
    // An adult who names a child is granting the prize: nobody is left to ask.
    if (me.id !== child.id) decidePrize(service, request, true);
    else if (!known) askAdults(service, child, request);
  });

  member(
    'POST /rewards/requests/:requestId/decision',
    { body: decidePrizeRequestSchema },
    ({ me, body, part }) => {
      const request = store.prizeRequests.get(part('requestId'));
      // The role is checked even if there is no such request, so a child gets 403 either way. An
      // adult gets the same 404 for an unknown request and for another family's.
      if (request?.familyId !== asAdult(me).familyId) throw new Refusal(404, 'Такой просьбы нет');
      decidePrize(service, request, body.grant);
    },
  );

  member('POST /rewards/goal', { body: setGoalRequestSchema }, ({ me, body }) => {
    const child = askerOf(me, body.memberId);
    // Without a prizeId there is nothing to look up, and the empty value is stored, which clears
    // the goal. The price isn't compared with the balance: a goal is something to save for.
    const goalPrizeId = body.prizeId && prizeOf(me, body.prizeId).id;
    store.members.put({ ...child, goalPrizeId });
  });

  member('POST /rewards/bonus', { body: starBonusRequestSchema }, ({ me, body }) => {
    const child = childOf(service, asAdult(me, 'Звёзды дают взрослые'), body.memberId);
    // Only a fine can be refused: with 4 stars, -4 leaves 0 and passes, -5 doesn't. Reserved stars
    // aren't spared, so a fine can leave an open request unaffordable until the child earns more.
    if (body.delta < 0 && balanceOf(service, child.id) + body.delta < 0) {
      throw new Refusal(409, 'Столько звёзд у ребёнка нет');
    }
    bookStars(service, child, { delta: body.delta, kind: 'BONUS', title: null });
  });
}

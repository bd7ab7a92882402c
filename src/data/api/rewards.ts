/*
 * Describes the requests about stars and prizes, and passes them to `request`. Only the overview
 * names an `answer`; the changes don't, so fresh data comes from calling `rewards` again.
 */
import type {
  CreatePrizeRequest,
  DecidePrizeRequest,
  RequestPrizeRequest,
  SetGoalRequest,
  StarBonusRequest,
  UpdatePrizeRequest,
} from '@/contracts/rewards';
import { path } from './path';
import { request } from './transport';

const POST = { method: 'POST' } as const;

/** Stars and the prizes they buy. */
export const rewards = {
  rewards: (token: string) => request({ path: '/rewards', token, answer: 'rewards' }),
  createPrize: (token: string, body: CreatePrizeRequest) =>
    request({ ...POST, path: '/rewards/prizes', token, body }),
  updatePrize: (token: string, prizeId: string, body: UpdatePrizeRequest) =>
    request({ method: 'PATCH', path: path`/rewards/prizes/${prizeId}`, token, body }),
  // Called archiving here, but sent as a DELETE on the prize.
  archivePrize: (token: string, prizeId: string) =>
    request({ method: 'DELETE', path: path`/rewards/prizes/${prizeId}`, token }),
  // Starts what `decidePrize` ends: the `requestId` needed there belongs to this request, not to
  // the prize.
  requestPrize: (token: string, body: RequestPrizeRequest) =>
    request({ ...POST, path: '/rewards/requests', token, body }),
  decidePrize: (token: string, requestId: string, body: DecidePrizeRequest) =>
    request({ ...POST, path: path`/rewards/requests/${requestId}/decision`, token, body }),
  setRewardGoal: (token: string, body: SetGoalRequest) =>
    request({ ...POST, path: '/rewards/goal', token, body }),
  // Path and body have no id in common with a prize request: the body alone describes the bonus.
  starBonus: (token: string, body: StarBonusRequest) =>
    request({ ...POST, path: '/rewards/bonus', token, body }),
};

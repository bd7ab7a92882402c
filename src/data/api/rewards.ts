import type {
  CreatePrizeRequest,
  DecidePrizeRequest,
  RequestPrizeRequest,
  RewardsResponse,
  SetGoalRequest,
  StarBonusRequest,
  UpdatePrizeRequest,
} from '@/contracts/rewards';
import { path } from './path';
import { request } from './transport';

const POST = { method: 'POST' } as const;

/** Stars and the prizes they buy. */
export const rewards = {
  rewards: (token: string) => request<RewardsResponse>({ path: '/rewards', token }),
  createPrize: (token: string, body: CreatePrizeRequest) =>
    request<unknown>({ ...POST, path: '/rewards/prizes', token, body }),
  updatePrize: (token: string, prizeId: string, body: UpdatePrizeRequest) =>
    request<unknown>({ method: 'PATCH', path: path`/rewards/prizes/${prizeId}`, token, body }),
  archivePrize: (token: string, prizeId: string) =>
    request<unknown>({ method: 'DELETE', path: path`/rewards/prizes/${prizeId}`, token }),
  requestPrize: (token: string, body: RequestPrizeRequest) =>
    request<unknown>({ ...POST, path: '/rewards/requests', token, body }),
  decidePrize: (token: string, requestId: string, body: DecidePrizeRequest) =>
    request<unknown>({ ...POST, path: path`/rewards/requests/${requestId}/decision`, token, body }),
  setRewardGoal: (token: string, body: SetGoalRequest) =>
    request<unknown>({ ...POST, path: '/rewards/goal', token, body }),
  starBonus: (token: string, body: StarBonusRequest) =>
    request<unknown>({ ...POST, path: '/rewards/bonus', token, body }),
};

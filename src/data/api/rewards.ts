import type {
  createPrizeRequestSchema,
  decidePrizeRequestSchema,
  requestPrizeRequestSchema,
  rewardsOverviewSchema,
  setGoalRequestSchema,
  starBonusRequestSchema,
  updatePrizeRequestSchema,
} from '@/contracts/rewards';
import { path } from './path';
import { request } from './transport';
import type { Body } from './wire';

const POST = { method: 'POST' } as const;

/** Stars and the prizes they buy. */
export const rewards = {
  // Older services leave some lists out: whoever reads the answer fills them in.
  rewards: (token: string) =>
    request<Body<typeof rewardsOverviewSchema>>({ path: '/rewards', token }),
  createPrize: (token: string, body: Body<typeof createPrizeRequestSchema>) =>
    request<unknown>({ ...POST, path: '/rewards/prizes', token, body }),
  updatePrize: (token: string, prizeId: string, body: Body<typeof updatePrizeRequestSchema>) =>
    request<unknown>({ method: 'PATCH', path: path`/rewards/prizes/${prizeId}`, token, body }),
  archivePrize: (token: string, prizeId: string) =>
    request<unknown>({ method: 'DELETE', path: path`/rewards/prizes/${prizeId}`, token }),
  requestPrize: (token: string, body: Body<typeof requestPrizeRequestSchema>) =>
    request<unknown>({ ...POST, path: '/rewards/requests', token, body }),
  decidePrize: (token: string, requestId: string, body: Body<typeof decidePrizeRequestSchema>) =>
    request<unknown>({
      ...POST,
      path: path`/rewards/requests/${requestId}/decision`,
      token,
      body,
    }),
  setRewardGoal: (token: string, body: Body<typeof setGoalRequestSchema>) =>
    request<unknown>({ ...POST, path: '/rewards/goal', token, body }),
  starBonus: (token: string, body: Body<typeof starBonusRequestSchema>) =>
    request<unknown>({ ...POST, path: '/rewards/bonus', token, body }),
};

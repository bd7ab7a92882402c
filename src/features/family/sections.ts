import type { FamilyMember } from '@/contracts/members';
import type { ScreenSection } from '@/ui/screen/ScreenSection';
import { memorySection } from './memory/FamilyMemoryCard';
import { ChildRewardsPanel } from './rewards/panel/ChildRewardsPanel';
import { rewardsSection } from './rewards/RewardsSection';

/** The end of the Family tab, from top to bottom. A section without content renders nothing. */
export const FAMILY_SECTIONS: readonly ScreenSection<{ isAdult: boolean }>[] = [
  memorySection,
  rewardsSection,
];

/** Sections of the card of `row`, right below its head, as `viewer` sees them. */
export const MEMBER_SECTIONS: readonly ScreenSection<{
  row: FamilyMember;
  viewer: FamilyMember;
}>[] = [{ key: 'rewards', View: ChildRewardsPanel }];

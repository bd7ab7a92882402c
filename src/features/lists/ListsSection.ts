/*
 * Types the lists sections: what a section's view receives and the label it carries.
 */
import type { FamilyMember } from '@/contracts/members';
import type { ScreenSection } from '@/ui/screen/ScreenSection';

export type SectionProps = { members: Map<string, FamilyMember>; now: Date; timeZone: string };

export type ListsSection = ScreenSection<SectionProps> & { label: string };

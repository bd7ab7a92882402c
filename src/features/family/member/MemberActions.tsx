import { router } from 'expo-router';
import type { FamilyMember } from '@/contracts/members';
import { Section } from '@/ui/screen/Section';
import { SettingsRow } from '@/ui/settings/SettingsRow';
import { ChildAliases } from './ChildAliases';
import { MemberAdmin } from './MemberAdmin';

/** The end of a card: one's own profile, or what an adult may change about somebody else. */
export function MemberActions({ row, viewer }: { row: FamilyMember; viewer: FamilyMember }) {
  if (row.id === viewer.id) {
    return (
      <Section index={2}>
        <SettingsRow
          icon="palette"
          label="Профиль"
          sublabel="Имя, цвет, как зовут в сообщениях"
          onPress={() => router.push('/profile')}
        />
      </Section>
    );
  }
  if (viewer.role !== 'ADULT') return null;
  return (
    <>
      {row.role === 'CHILD' && <ChildAliases child={row} />}
      <MemberAdmin row={row} />
    </>
  );
}

/*
 * Puts the profile together from its sections, or redirects when the link names a section that has
 * its own screen now.
 */
import { Redirect } from 'expo-router';
import { useSession } from '@/data/session/SessionProvider';
import { ScreenFrame } from '@/ui/screen/ScreenFrame';
import { settingsRouteForSection } from '@/ui/settings/settingsRoutes';
import { SettingsFrame } from '../SettingsFrame';
import { ColorSection } from './ColorSection';
import { ProfileCard } from './ProfileCard';
import { ProfileHero } from './ProfileHero';
import { TimezoneSection } from './TimezoneSection';

/** `section` comes from old links, made when the profile still had all the settings. */
export function ProfileScreen({ section }: { section?: string }) {
  const { member } = useSession();
  const movedTo = settingsRouteForSection(section);

  // This comes before the check for a member, so an old link redirects even while the session has
  // none.
  if (movedTo) {
    return (
      <ScreenFrame>
        <Redirect href={movedTo} />
      </ScreenFrame>
    );
  }
  // The key gives each member a card of their own, so unsaved edits don't carry over to another
  // person.
  return (
    <SettingsFrame title="Профиль">
      {member && (
        <>
          <ProfileHero member={member} />
          <ProfileCard key={member.id} member={member} index={1} />
          <ColorSection member={member} index={2} />
          <TimezoneSection member={member} index={3} />
        </>
      )}
    </SettingsFrame>
  );
}

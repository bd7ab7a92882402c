/*
 * Stacks the sign-in methods, the exits and the version in one settings frame; `index` follows the
 * sections' order on the screen.
 */
import { SettingsFrame } from '../SettingsFrame';
import { VersionFooter } from '../VersionFooter';
import { SessionExits } from './exits/SessionExits';
import { LoginMethodsSection } from './login/LoginMethodsSection';

export const AccountScreen = () => (
  <SettingsFrame title="Вход и устройства">
    <LoginMethodsSection index={1} />
    <SessionExits index={2} />
    <VersionFooter />
  </SettingsFrame>
);

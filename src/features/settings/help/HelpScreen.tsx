/*
 * Puts the document and contact links above the version footer; it needs no session data.
 */
import { SettingsFrame } from '../SettingsFrame';
import { VersionFooter } from '../VersionFooter';
import { LinksSection } from './LinksSection';

export const HelpScreen = () => (
  <SettingsFrame title="Помощь и документы">
    <LinksSection index={1} />
    <VersionFooter />
  </SettingsFrame>
);

/*
 * Lays out the privacy settings and lets a deep link bring the consent section into view. One
 * scroll ref is shared by the frame and the anchor around that section.
 */
import { type ComponentRef, useRef } from 'react';
import type { ScrollView } from 'react-native';
import { SettingsFrame } from '../SettingsFrame';
import { ConsentSection } from './consent/ConsentSection';
import { ExportSection } from './ExportSection';
import { RecordVisibilitySection } from './RecordVisibilitySection';
import { SectionAnchor } from './SectionAnchor';

/** `section` comes from the deep link that asks for the consent: the screen scrolls there. */
export function PrivacyScreen({ section }: { section?: string }) {
  // Null until the scroll view mounts, so whoever scrolls through it must allow for that. Only the
  // section 'consent' sets off a scroll; other values leave the screen where it is.
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  return (
    <SettingsFrame title="Приватность и данные" scrollRef={scroller}>
      <RecordVisibilitySection index={1} />
      <SectionAnchor focused={section === 'consent'} scrollRef={scroller}>
        <ConsentSection index={2} />
      </SectionAnchor>
      <ExportSection index={3} />
    </SettingsFrame>
  );
}

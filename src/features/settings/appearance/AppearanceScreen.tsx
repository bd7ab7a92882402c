/*
 * Connects the pickers to the appearance preferences. Each picker gets its current value from
 * `prefs` and hands back just the field it changes through `setPrefs`. The preview reads the same
 * preferences by itself, so the screen passes it only what they don't hold: the phase to show and
 * the member's colour. That colour belongs to the member, so `MyColor` saves it on its own.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSession } from '@/data/session/SessionProvider';
import { memberColorByKey, memberPalette, type SkyPhase, useAppearance } from '@/design';
import { Appear } from '@/ui/screen/Appear';
import { StatusLine } from '@/ui/settings/form';
import { SettingsFrame } from '../SettingsFrame';
import { AccentPicker } from './AccentPicker';
import { Block } from './Block';
import { MotionToggle } from './MotionToggle';
import { MyColor } from './MyColor';
import { Preview } from './Preview';
import { PHASES } from './phases';
import { Segments } from './Segments';
import { SkyPicker } from './SkyPicker';
import { THEME_NAMES } from './themes';

/**
 * `as const` keeps the values as literal types, which lets `Segments` hand a theme, not any
 * string, to `setPrefs`.
 */
const THEMES = (['light', 'dark', 'system'] as const).map((value) => ({
  value,
  label: THEME_NAMES[value],
}));

/** The look of the app on this phone, and the member's own colour in the family. */
export function AppearanceScreen() {
  // Without a member the preview falls back to colour key 0 and the `MyColor` block is left out.
  const { member } = useSession();
  const { prefs, setPrefs } = useAppearance();
  // Belongs to the preview and isn't a preference. It counts while the sky is 'auto'. As it lives
  // in the screen, a phase picked before a switch to another sky is still there after switching
  // back.
  const [phase, setPhase] = useState<SkyPhase>('morning');

  return (
    <SettingsFrame title="Оформление">
      <Appear style={styles.preview}>
        <Preview phase={phase} myColor={memberColorByKey(memberPalette, member?.colorKey ?? 0)} />
        {prefs.sky === 'auto' && (
          <>
            <Segments
              compact
              label="Фаза превью"
              options={PHASES}
              value={phase}
              onChange={setPhase}
            />
            <StatusLine>Превью: посмотри, как небо меняется за день</StatusLine>
          </>
        )}
      </Appear>
      <SkyPicker value={prefs.sky} onChange={(sky) => setPrefs({ sky })} />
      <Block label="ТЕМА" index={2}>
        <Segments
          label="Тема"
          options={THEMES}
          value={prefs.theme}
          onChange={(theme) => setPrefs({ theme })}
        />
      </Block>
      <AccentPicker value={prefs.accent} onChange={(accent) => setPrefs({ accent })} />
      {member && <MyColor member={member} />}
      <MotionToggle
        value={prefs.reduceMotion}
        onChange={(reduceMotion) => setPrefs({ reduceMotion })}
      />
    </SettingsFrame>
  );
}

const styles = StyleSheet.create({ preview: { gap: 10 } });

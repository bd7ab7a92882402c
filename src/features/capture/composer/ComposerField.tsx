import type { ComponentProps, ComponentType, Ref } from 'react';
import { StyleSheet, TextInput, type TextInputInstance } from 'react-native';
import Animated from 'react-native-reanimated';
import { calmPop, fontFamily, radius, useMotionReduced, useThemeColor } from '@/design';
import { CameraIcon, type IconProps, MicIcon } from '@/design/icons';
import type { ComposerPreset } from '@/time/recordForm/draft';
import { BAR_HEIGHT } from '@/ui/barMetrics';
import { InlineVoiceRow } from '@/ui/media/voice/InlineVoiceRow';
import { noRing } from '@/ui/noRing';
import { GlassSurface } from '@/ui/primitives/GlassSurface';
import { PressScale } from '@/ui/primitives/PressScale';
import { useKitLayout } from '@/ui/sheet/kit/useKitLayout';
import { VoiceWash } from './VoiceWash';

const PROMPT = 'Напиши или спроси…';
const PRESET_PROMPTS = { task: 'Что сделать?', event: 'Что за событие?' };

type Props = ComponentProps<typeof InlineVoiceRow> & {
  ref: Ref<TextInputInstance>;
  text: string;
  presetKind?: ComposerPreset['kind'];
  editable: boolean;
  /** Not when it comes back from a recording only to fade: the keyboard would jump up. */
  takesFocus: boolean;
  onType: (text: string) => void;
  onSubmit: () => void;
  onVoice: () => void;
  onCamera: () => void;
};

/** The pill that one types into, or speaks into. */
export function ComposerField({
  ref,
  text,
  presetKind,
  editable,
  takesFocus,
  voice,
  recorder,
  onType,
  onSubmit,
  onVoice,
  onCamera,
}: Props) {
  const palette = useThemeColor();
  const still = useMotionReduced();
  const glide = useKitLayout();

  return (
    <Animated.View layout={glide} style={styles.field}>
      <GlassSurface
        fill={palette.barFill}
        stroke={palette.barStroke}
        blur={28}
        radius={radius.full}
      />
      {voice.recording ? (
        <>
          {!still && <VoiceWash />}
          <Animated.View entering={still ? undefined : calmPop()} style={styles.voice}>
            <InlineVoiceRow voice={voice} recorder={recorder} />
          </Animated.View>
        </>
      ) : (
        <>
          <TextInput
            ref={ref}
            value={text}
            onChangeText={onType}
            onSubmitEditing={onSubmit}
            autoFocus={takesFocus}
            editable={editable}
            placeholder={presetKind ? PRESET_PROMPTS[presetKind] : PROMPT}
            placeholderTextColor={palette.tertiaryLabel}
            accessibilityLabel={PROMPT}
            cursorColor={palette.ink}
            autoComplete="off"
            returnKeyType="send"
            submitBehavior="submit"
            // The same for a browser.
            blurOnSubmit={false}
            style={[styles.input, { color: palette.label }]}
          />
          {text.trim() === '' && (
            <>
              <FieldButton label="Голос" Icon={MicIcon} onPress={onVoice} />
              <FieldButton label="Фото" Icon={CameraIcon} onPress={onCamera} />
            </>
          )}
        </>
      )}
    </Animated.View>
  );
}

type ButtonProps = { label: string; Icon: ComponentType<IconProps>; onPress: () => void };

function FieldButton({ label, Icon, onPress }: ButtonProps) {
  const palette = useThemeColor();
  return (
    <PressScale
      to={0.92}
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={styles.button}
    >
      <Icon size={24} color={palette.label} />
    </PressScale>
  );
}

const styles = StyleSheet.create({
  field: {
    flex: 1,
    height: BAR_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    paddingRight: 8,
    borderRadius: radius.full,
    overflow: 'hidden',
  },
  input: {
    flex: 1,
    minWidth: 0,
    height: BAR_HEIGHT,
    // A browser lays the glass over what has no position of its own.
    position: 'relative',
    paddingLeft: 22,
    paddingRight: 0,
    fontSize: 17,
    lineHeight: 22,
    fontFamily: fontFamily.text,
    ...noRing,
  },
  voice: { flex: 1, flexDirection: 'row', alignItems: 'center', paddingLeft: 6 },
  button: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
  },
});

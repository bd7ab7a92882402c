/*
 * Switches the inside of one glass bar between two contents: the text input with its voice and
 * photo buttons, or the row of a running recording. The choice depends on voice.recording alone.
 * The input is unmounted during a recording, so its ref is empty then.
 */
import type { ComponentProps, ComponentType, Ref } from 'react';
import { StyleSheet, type ViewInstance } from 'react-native';
import Animated from 'react-native-reanimated';
import { calmPop, radius, useMotionReduced, useThemeColor } from '@/design';
import { CameraIcon, type IconProps, MicIcon } from '@/design/icons';
import { BAR_HEIGHT } from '@/ui/barMetrics';
import { InlineVoiceRow } from '@/ui/media/voice/InlineVoiceRow';
import { VoiceWash } from '@/ui/media/voice/VoiceWash';
import { GlassSurface } from '@/ui/primitives/GlassSurface';
import { PressScale } from '@/ui/primitives/PressScale';
import { useKitLayout } from '@/ui/sheet/kit/useKitLayout';
import { useReadFirst } from '@/ui/spoken/useReadFirst';
import { LineInput } from './LineInput';

/**
 * The props of both contents in one type. The component takes out voice and recorder for the
 * recording, and passes the rest on to LineInput, including the input's ref.
 */
type Props = ComponentProps<typeof InlineVoiceRow> &
  ComponentProps<typeof LineInput> & {
    /**
     * With text, both buttons go and the input widens into their place.
     */
    hasText: boolean;
    onVoice: () => void;
    onCamera: () => void;
  };

/** The composer's text field, or the voice recording in its place. */
export function ComposerField({ hasText, voice, recorder, onVoice, onCamera, ...input }: Props) {
  const palette = useThemeColor();
  // With reduced motion, the recording row appears at once, without the wash and the pop.
  const still = useMotionReduced();
  const glide = useKitLayout();
  // Can be attached only while the microphone is shown: not during a recording, nor beside typed
  // text.
  const microphone = useReadFirst<ViewInstance>(voice.readerBack);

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
          {!still && <VoiceWash right={52} reach={12} duration={420} />}
          <Animated.View entering={still ? undefined : calmPop()} style={styles.voice}>
            <InlineVoiceRow voice={voice} recorder={recorder} />
          </Animated.View>
        </>
      ) : (
        <>
          <LineInput {...input} />
          {!hasText && (
            <>
              <FieldButton ref={microphone} label="Голос" Icon={MicIcon} onPress={onVoice} />
              <FieldButton label="Фото" Icon={CameraIcon} onPress={onCamera} />
            </>
          )}
        </>
      )}
    </Animated.View>
  );
}

type ButtonProps = {
  ref?: Ref<ViewInstance>;
  label: string;
  Icon: ComponentType<IconProps>;
  onPress: () => void;
};

function FieldButton({ ref, label, Icon, onPress }: ButtonProps) {
  const palette = useThemeColor();
  return (
    <PressScale
      ref={ref}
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

/**
 * The 52 given to VoiceWash follows from these sizes: paddingRight 8 plus the camera button's
 * width of 44 is the distance from the field's right edge to the microphone. If either changes, 52
 * must change too.
 */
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
  voice: { flex: 1, flexDirection: 'row', alignItems: 'center', paddingLeft: 6 },
  button: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
  },
});

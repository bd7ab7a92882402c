/*
 * Lays the controls of a running voice message over a coloured wash, sliding them in unless motion
 * is reduced.
 */
import { type ComponentProps, useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { calmSlide, useMotionReduced } from '@/design';
import { InlineVoiceRow } from '@/ui/media/voice/InlineVoiceRow';
import { VoiceWash } from '@/ui/media/voice/VoiceWash';
import { keepReader } from '../../turn';

/** Replaces the text field while a voice message is recorded and sent. */
export function RecordingRow(props: ComponentProps<typeof InlineVoiceRow>) {
  const still = useMotionReduced();
  // The empty list ties `keepReader` to mounting, so it runs as a recording takes over the field,
  // not on later renders.
  useEffect(keepReader, []);

  return (
    <>
      <VoiceWash right={6} reach={9} duration={380} />
      <Animated.View {...(!still && calmSlide())} style={styles.row}>
        <InlineVoiceRow {...props} />
      </Animated.View>
    </>
  );
}

const styles = StyleSheet.create({
  row: { ...StyleSheet.absoluteFill, paddingHorizontal: 6 },
});

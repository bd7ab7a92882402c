/*
 * Shows what a screen displays when it has no content to offer: skeleton lists while loading, an
 * empty state and a failed one, along with the sky at four times of day. The sky samples are drawn
 * from a table of hours, and each one derives its colors from its hour alone.
 */
import { View } from 'react-native';
import { radius, type SkyPhase } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { EmptyState } from '@/ui/states/EmptyState';
import { FailedState } from '@/ui/states/FailedState';
import { SkeletonList } from '@/ui/states/SkeletonList';
import { SkyBackdrop, SkyFade, useSky } from '@/ui/states/Sky';
import { Sample } from '../Sample';

export const title = 'Состояния и небо';

/**
 * The Record type demands an hour for each phase, so a new phase without one won't compile.
 * Object.entries keeps this order, which has to match the order named in the sample's label.
 */
const HOURS: Record<SkyPhase, number> = { morning: 8, day: 14, evening: 19, night: 23 };
const press = () => {};

export default function States() {
  return (
    <>
      <Sample name="Небо: утро, день, вечер, ночь" row>
        {Object.entries(HOURS).map(([phase, hour]) => (
          <Sky key={phase} hour={hour} />
        ))}
      </Sample>
      <Sample name="SkeletonList: row, card">
        <SkeletonList />
        <SkeletonList rows={2} variant="card" />
      </Sample>
      <EmptyState
        title="На этой неделе пусто"
        hint="Напиши мне, что запланировать, и я всё разложу по дням"
        mascot="full"
        actionLabel="Добавить запись"
        onAction={press}
      />
      <FailedState message="Проверь интернет и попробуй снова" onRetry={press} />
    </>
  );
}

/** The whole sky, and the strip of it that covers the top of the chat's list. */
function Sky({ hour }: { hour: number }) {
  // The backdrop, both text colors and the fade take this one look, so they can't drift apart.
  const look = useSky(hour);
  // The height of 200 is repeated in the backdrop and in the fade's band, so change them together.
  // Hiding the overflow clips the backdrop to the rounded corners.
  return (
    <View style={{ width: 80, height: 200, borderRadius: radius.md, overflow: 'hidden' }}>
      <SkyBackdrop look={look} height={200} />
      <ThemedText style={{ padding: 8, color: look.ink }}>
        {hour}:00{'\n'}
        <ThemedText variant="caption" style={{ color: look.sub }}>
          Привет, Вера!
        </ThemedText>
      </ThemedText>
      <View style={{ height: 60 }}>
        <ThemedText style={{ lineHeight: 15 }}>Это сообщение уходит в небо</ThemedText>
        <SkyFade look={look} band={200} top={56} height={40} />
      </View>
    </View>
  );
}

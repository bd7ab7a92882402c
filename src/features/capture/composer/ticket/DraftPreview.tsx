/*
 * Draws the card above the field from the typed draft, which it reads through useTyped. A hint
 * from askHint turns the card into a message preview; otherwise it shows the record's ticket.
 * Events and tasks can also be expanded, which replaces the pencil with a second scroll view of
 * details. Whether the card is expanded is decided by the parent: the pencil only calls
 * hands.onExpand.
 */
import type { ComponentProps } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { radius, spacing, useThemeColor } from '@/design';
import { PencilIcon } from '@/design/icons';
import { useKeyboardInset } from '@/ui/keyboard';
import { Mascot } from '@/ui/mascot/Mascot';
import { GlassSurface } from '@/ui/primitives/GlassSurface';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { FieldScroll } from '@/ui/recordForm';
import { useKitLayout } from '@/ui/sheet/kit/useKitLayout';
import { VisibilityChip } from '@/ui/sheet/kit/VisibilityChip';
import { SpokenText } from '@/ui/spoken/SpokenText';
import { isSecretMessage } from '../../draft/messageText';
import { askHint } from '../../phrase/ticketTexts';
import { useTyped } from '../typed';
import { DraftTicket, type TicketHands } from './DraftTicket';
import { TicketDetails } from './TicketDetails';

type Props = {
  error: string | null;
  expanded: boolean;
  hands: TicketHands;
  /**
   * Applied last, so it wins over the card's own styles.
   */
  style: ComponentProps<typeof Animated.View>['style'];
};

/** What the typed words will become: a record's ticket, or a message for Тамиро. */
export function DraftPreview({ error, expanded, hands, style }: Props) {
  const palette = useThemeColor();
  const glide = useKitLayout();
  const { height } = useWindowDimensions();
  // The limit for the details, never below 160. With a window 800 high and no keyboard it is 496 -
  // 150 = 346. A keyboard of 300 would leave 46, so 160 is used.
  const maxHeight = Math.max(height * 0.62 - useKeyboardInset() - 150, 160);

  const hint = useTyped(({ draft }) => draft && askHint(draft));
  const isSecret = useTyped(isSecretMessage);
  // Other kinds, such as a purchase, get neither the pencil nor the details, even if expanded is
  // true.
  const hasDetails = useTyped(({ draft }) => draft?.kind === 'event' || draft?.kind === 'task');
  // Also passed to the ticket as cornerReserved, because the pencil is positioned absolutely over
  // its bottom right corner.
  const hasPencil = hasDetails && !expanded;

  // D9 is appended as the alpha of a hex colour, about 85%, so palette.background must have the
  // form #RRGGBB. If the card is too tall, the details give way long before the ticket, with a
  // flexShrink of 1000 against 1, but not below 120. The error stands between the two scroll
  // views, so it doesn't scroll away with either.
  return (
    <Animated.View
      testID="ticket"
      layout={glide}
      // Keeps the page's text out of the fields, and animates its size, which the glass doesn't.
      style={[styles.card, { backgroundColor: `${palette.background}D9` }, style]}
    >
      <GlassSurface
        fill={palette.barFill}
        stroke={palette.barStroke}
        blur={28}
        radius={radius.lg}
      />
      <ScrollView {...SCROLLING} style={styles.ticket} contentContainerStyle={styles.ticketContent}>
        {hint ? (
          <AskHint text={hint} isSecret={isSecret} />
        ) : (
          <DraftTicket hands={hands} expanded={expanded} cornerReserved={hasPencil} />
        )}
        {hasPencil && <EditButton onPress={hands.onExpand} />}
      </ScrollView>
      {error !== null && <DraftError text={error} />}
      {hasDetails && expanded && (
        <FieldScroll
          {...SCROLLING}
          style={[styles.details, { maxHeight, borderColor: palette.barStroke }]}
          contentContainerStyle={styles.detailsContent}
        >
          <TicketDetails />
        </FieldScroll>
      )}
    </Animated.View>
  );
}

/**
 * Shared by both scroll views. With taps persisting, a button in the card reacts to the first tap
 * while the keyboard is up, and the keyboard stays.
 */
const SCROLLING = {
  showsVerticalScrollIndicator: false,
  keyboardShouldPersistTaps: 'always',
  nestedScrollEnabled: true,
} as const;

/**
 * The mascot is decoration and hidden from screen readers. The chip appears only for a secret
 * message.
 */
function AskHint({ text, isSecret }: { text: string; isSecret: boolean }) {
  const palette = useThemeColor();
  return (
    <View style={styles.hint}>
      <View aria-hidden>
        <Mascot size={28} />
      </View>
      <View style={styles.hintText}>
        <ThemedText style={{ color: palette.secondaryLabel }}>{text}</ThemedText>
        {isSecret && <VisibilityChip onlyMine />}
      </View>
    </View>
  );
}

/**
 * The circle is 32 wide, and a hitSlop of 8 on each side makes the touch target 48.
 */
function EditButton({ onPress }: { onPress: () => void }) {
  const palette = useThemeColor();
  return (
    <PressScale
      to={0.92}
      haptic
      accessibilityRole="button"
      accessibilityLabel="Изменить"
      accessibilityHint="Название, время, кто, где и заметка"
      hitSlop={8}
      onPress={onPress}
      style={[styles.pencil, { backgroundColor: palette.tabActiveFill }]}
    >
      <PencilIcon size={15} color={palette.label} />
    </PressScale>
  );
}

/**
 * The negative top margin pulls the text up into the ticket's bottom padding, so that the error
 * reads as part of the ticket.
 */
function DraftError({ text }: { text: string }) {
  const { danger } = useThemeColor();
  return (
    <SpokenText variant="body" isAlert style={[styles.error, { color: danger }]}>
      {text}
    </SpokenText>
  );
}

// The card's margins are inside the scroll views, which would clip rows of tiles and touch targets.
const styles = StyleSheet.create({
  card: { flexShrink: 1, borderRadius: radius.lg, overflow: 'hidden' },
  /** Scrolls only as a last resort: with many people, a long title and a keyboard. */
  ticket: { flexGrow: 0, flexShrink: 1 },
  ticketContent: { padding: spacing.md },
  details: { flexGrow: 0, flexShrink: 1000, minHeight: 120, borderTopWidth: 1 },
  detailsContent: { paddingHorizontal: spacing.md },
  hint: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  hintText: { flex: 1, alignItems: 'flex-start', gap: spacing.sm },
  pencil: {
    position: 'absolute',
    right: spacing.md,
    bottom: spacing.md,
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
  },
  error: {
    marginTop: -6,
    marginHorizontal: spacing.md,
    marginBottom: spacing.md,
    fontSize: 13,
    lineHeight: 17,
  },
});

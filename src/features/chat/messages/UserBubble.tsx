/*
 * Draws the content of a message by its input type: a voice line or a photo mark, followed by the
 * text if there is any. Messages from the outbox and from the history share it, so it takes only
 * fields of the history's format. The time isn't drawn here; it is given to screen readers as a
 * hint, on one element at most, so that they don't repeat it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ChatUserEntry } from '@/contracts/chat/entries';
import { fontFamily, radius, spacing, useThemeColor } from '@/design';
import { PhotoIcon } from '@/design/icons';
import { Press } from '@/ui/primitives/Press';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useAccentOnInk } from './useAccentOnInk';
import { VoiceLine } from './VoiceLine';

const FOLDED_LINES = 3;

type Props = Pick<ChatUserEntry, 'id' | 'inputType' | 'text' | 'durationSec' | 'forwarded'> & {
  /** The time below the bubble. Screen readers say it with the text. */
  time?: string | null;
};

/** A message of the member, whether it was already sent or not. */
export function UserBubble({ id, inputType, text, durationSec, forwarded, time }: Props) {
  const { ink, labelContrast: color } = useThemeColor();
  const accent = useAccentOnInk();
  // Undefined leaves out the hint. That is the case for messages in the outbox, which pass no
  // time.
  const at = time ? `в ${time}` : undefined;
  // A recording or a photo already carries the time itself, so the text that accompanies it must
  // not say it again.
  const textAt = inputType === 'text' ? at : undefined;

  // The «Переслано» line is hidden from screen readers if there is text, because the label of the
  // forwarded text starts with the same word. Without text, the line is the only thing that says
  // it.
  return (
    <View style={[styles.bubble, { backgroundColor: ink }]}>
      {forwarded && (
        <ThemedText aria-hidden={text !== ''} style={[styles.forwarded, { color }]}>
          Переслано
        </ThemedText>
      )}
      {inputType === 'voice' && <VoiceLine id={id} durationSec={durationSec} hint={at} />}
      {inputType === 'photo' && (
        <View accessible accessibilityHint={at} style={styles.photo}>
          <PhotoIcon size={20} color={accent} />
          <ThemedText variant="bodyMedium" style={{ color }}>
            Фото
          </ThemedText>
        </View>
      )}
      {text !== '' &&
        (forwarded ? (
          <ForwardedText text={text} color={color} at={textAt} />
        ) : (
          // Without «Ты», screen reader users would take the text for Тамиро's.
          <ThemedText
            selectable
            role="group"
            accessibilityLabel={`Ты: ${text}`}
            accessibilityHint={textAt}
            style={{ color }}
          >
            {text}
          </ThemedText>
        ))}
    </View>
  );
}

type ForwardedProps = { text: string; color: string; at: string | undefined };

/**
 * Shows three lines until it is pressed. The label contains the whole text in either state, so a
 * screen reader user doesn't have to unfold it.
 */
function ForwardedText({ text, color, at }: ForwardedProps) {
  const [isExpanded, setExpanded] = useState(false);
  // Names what the next press will do, not the current state. With a time of 10:05, the hint of a
  // folded text is «в 10:05. Показать целиком».
  const way = isExpanded ? 'Свернуть' : 'Показать целиком';

  return (
    <Press
      accessibilityRole="button"
      accessibilityLabel={`Переслано: ${text}`}
      accessibilityHint={at ? `${at}. ${way}` : way}
      onPress={() => setExpanded(!isExpanded)}
    >
      <ThemedText numberOfLines={isExpanded ? undefined : FOLDED_LINES} style={{ color }}>
        {text}
      </ThemedText>
    </Press>
  );
}

const styles = StyleSheet.create({
  bubble: {
    maxWidth: '82%',
    gap: 6,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: radius.card,
    borderBottomRightRadius: 6,
    borderCurve: 'continuous',
  },
  forwarded: { fontSize: 12, lineHeight: 16, fontFamily: fontFamily.textSemi, opacity: 0.65 },
  photo: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
});

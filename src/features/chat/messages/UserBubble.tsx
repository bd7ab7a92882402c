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

type Props = Pick<ChatUserEntry, 'id' | 'inputType' | 'text' | 'durationSec' | 'forwarded'>;

/** What the member has said, whether the service has it yet or not. */
export function UserBubble({ id, inputType, text, durationSec, forwarded }: Props) {
  const { ink, labelContrast: color } = useThemeColor();
  const accent = useAccentOnInk();

  return (
    <View style={[styles.bubble, { backgroundColor: ink }]}>
      {forwarded && <ThemedText style={[styles.forwarded, { color }]}>Переслано</ThemedText>}
      {inputType === 'voice' && <VoiceLine id={id} durationSec={durationSec} />}
      {inputType === 'photo' && (
        <View style={styles.photo}>
          <PhotoIcon size={20} color={accent} />
          <ThemedText variant="bodyMedium" style={{ color }}>
            Фото
          </ThemedText>
        </View>
      )}
      {text !== '' &&
        (forwarded ? (
          <ForwardedText text={text} color={color} />
        ) : (
          // What isn't said to be the member's is Тамиро's.
          <ThemedText selectable role="group" accessibilityLabel={`Ты: ${text}`} style={{ color }}>
            {text}
          </ThemedText>
        ))}
    </View>
  );
}

function ForwardedText({ text, color }: { text: string; color: string }) {
  const [isExpanded, setExpanded] = useState(false);

  return (
    <Press
      accessibilityRole="button"
      accessibilityLabel={`Переслано: ${text}`}
      accessibilityHint={isExpanded ? 'Свернуть' : 'Показать целиком'}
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

/*
 * Draws one tile of the notes wall: a card that opens an existing note, or the dashed tile that
 * starts a new one. The card takes its texts from `noteParts`, shortens them, and leaves out the
 * preview when it is empty. Neither sets its width or position, so whatever places them decides
 * both, and their rendered height follows from the texts, the flags row and the styles below. Both
 * hand over to `openNote`, with an id for an existing note and without one for a new note.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { Note } from '@/contracts/lists';
import { fontFamily, radius, text, useThemeColor } from '@/design';
import { LockIcon, PinIcon, PlusIcon } from '@/design/icons';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { dividable } from '@/ui/softHyphens';
import { noteParts, noteSpokenLabel } from '../noteWording';
import { openNote } from '../openNote';
import { TILE_HEIGHT } from './wallLayout';

const PADDING = 14;
/**
 * Wherever the border is drawn, it is taken off the padding: 14 - 2 = 12, plus the border of 2, is
 * 14 again. So pinning a note doesn't shift or rewrap its text.
 */
const BORDER = 2;
/** More than fits on a card. `numberOfLines` alone would still lay out the whole text. */
const ENOUGH_LETTERS = 300;

export function NoteCard({ note, caption }: { note: Note; caption: string }) {
  const palette = useThemeColor();
  const { title, preview } = noteParts(note);
  const isPinned = Boolean(note.pinnedAt);
  const isPrivate = note.visibility === 'PRIVATE';

  return (
    <PressScale
      accessibilityRole="button"
      accessibilityLabel={noteSpokenLabel(note)}
      accessibilityHint="Открыть заметку"
      onPress={() => openNote(note.id)}
      style={[
        styles.card,
        { backgroundColor: palette.surface },
        isPinned && [styles.pinned, { borderColor: palette.ink }],
      ]}
    >
      {(isPinned || isPrivate) && <NoteFlagsRow isPinned={isPinned} isPrivate={isPrivate} />}
      <Text
        numberOfLines={2}
        style={[styles.title, { color: palette.label }]}
        {...dividable(title.slice(0, ENOUGH_LETTERS), 'tile')}
      />
      {preview !== '' && (
        <Text
          numberOfLines={4}
          style={[styles.preview, { color: palette.secondaryLabel }]}
          {...dividable(preview.slice(0, ENOUGH_LETTERS), 'tile')}
        />
      )}
      <Text numberOfLines={1} style={[styles.caption, { color: palette.tertiaryLabel }]}>
        {caption}
      </Text>
    </PressScale>
  );
}

/**
 * One line above the title, rendered only for a pinned or private note. Being pinned takes the
 * leading icon and the words; a note that is also private then gets the lock at the end, so
 * neither fact is lost.
 */
function NoteFlagsRow({ isPinned, isPrivate }: { isPinned: boolean; isPrivate: boolean }) {
  const { secondaryLabel: color } = useThemeColor();
  const Icon = isPinned ? PinIcon : LockIcon;
  return (
    <View style={styles.flags}>
      <Icon size={13} color={color} />
      <ThemedText variant="eyebrow" numberOfLines={1} style={styles.flag}>
        {isPinned ? 'ЗАКРЕПЛЕНО' : 'ТОЛЬКО Я'}
      </ThemedText>
      {isPinned && isPrivate && <LockIcon size={13} color={color} />}
    </View>
  );
}

export function NewNoteTile() {
  const palette = useThemeColor();
  return (
    <PressScale
      accessibilityRole="button"
      accessibilityLabel="Новая заметка"
      onPress={() => openNote()}
      style={[styles.card, styles.tile, { borderColor: palette.chevron }]}
    >
      <PlusIcon size={20} color={palette.label} />
      <ThemedText variant="bodyMedium" style={styles.centred}>
        Новая заметка
      </ThemedText>
    </PressScale>
  );
}

/**
 * `pinned` and `tile` must come after `card` in a style array, since they override its padding.
 * `TILE_HEIGHT` is also the guess with which `wallPieces` reserves room for the tile, so changing
 * it here alone would make the wall correct itself after the first measurement.
 */
const styles = StyleSheet.create({
  card: { padding: PADDING, gap: 6, borderRadius: radius.card, borderCurve: 'continuous' },
  pinned: { borderWidth: BORDER, padding: PADDING - BORDER },
  flags: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  flag: { flexShrink: 1, fontSize: 10, letterSpacing: 0.4 },
  title: { ...text.heading, fontFamily: fontFamily.textHeavy },
  preview: text.body,
  caption: { fontSize: 12, lineHeight: 16, fontFamily: fontFamily.textMedium },
  tile: {
    minHeight: TILE_HEIGHT,
    padding: PADDING - BORDER,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: BORDER,
    borderStyle: 'dashed',
  },
  centred: { textAlign: 'center' },
});

import { StyleSheet } from 'react-native';
import { fontFamily, spacing } from '@/design';
import { CHAT_GUTTER } from '../turn';

/** Shared by stored and queued messages, so that nothing moves when one replaces the other. */
export const userMessageStyles = StyleSheet.create({
  userRow: {
    alignItems: 'flex-end',
    gap: spacing.xs,
    paddingTop: spacing.sm,
    paddingHorizontal: CHAT_GUTTER,
  },
  userCaption: {
    flexShrink: 1,
    fontSize: 12,
    lineHeight: 16,
    fontFamily: fontFamily.textMedium,
    textAlign: 'right',
  },
});

import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { spacing, useThemeColor } from '@/design';
import { useKeyboardHeight } from '@/ui/keyboard';
import { Foot } from '@/ui/screen/Foot';
import type { ChatSuggestion } from '../../model/suggestions';
import { SharedTextOffer } from '../../shared/SharedTextOffer';
import { ChatInput } from './ChatInput';
import type { Composer } from './createComposer';
import { DockSuggestions } from './DockSuggestions';

type Props = {
  composer: Composer;
  /** Whether to suggest new messages: not while a question is open. */
  mayStart: boolean;
  replies: readonly ChatSuggestion[];
  /** Whether Тамиро waits for an answer to his question. */
  waiting: boolean;
  onCamera: () => void;
};

/** The bottom of the chat: text shared by another app, the suggestions and the input. */
export function ChatDock({ composer, mayStart, replies, waiting, onCamera }: Props) {
  const { background } = useThemeColor();
  const { bottom } = useSafeAreaInsets();
  // The keyboard covers the navigation bar.
  const paddingBottom = useKeyboardHeight() > 0 ? spacing.xs : Math.max(bottom, spacing.xs);

  return (
    <Foot style={[styles.dock, { paddingBottom }]}>
      {/* Fades the list out, or it would end in the middle of a line. */}
      <LinearGradient
        pointerEvents="none"
        colors={[`${background}00`, background]}
        style={styles.fade}
      />
      <SharedTextOffer onInsert={composer.append} />
      <DockSuggestions composer={composer} replies={replies} mayStart={mayStart} />
      <ChatInput
        composer={composer}
        placeholder={waiting ? 'Ответ Тамиро…' : 'Напиши Тамиро…'}
        onCamera={onCamera}
      />
    </Foot>
  );
}

const FADE = 16;

const styles = StyleSheet.create({
  dock: { gap: spacing.sm, paddingTop: spacing.sm },
  fade: { position: 'absolute', left: 0, right: 0, top: -FADE, height: FADE },
});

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
  /** Something new may be begun: no question stands before it. */
  mayStart: boolean;
  replies: readonly ChatSuggestion[];
  /** Тамиро has asked something. */
  waiting: boolean;
  onCamera: () => void;
};

/** The foot of the chat: what another app has handed over, the chips, the input. */
export function ChatDock({ composer, mayStart, replies, waiting, onCamera }: Props) {
  const { background } = useThemeColor();
  const { bottom } = useSafeAreaInsets();
  // The keyboard covers the system's strip.
  const paddingBottom = useKeyboardHeight() > 0 ? spacing.xs : Math.max(bottom, spacing.xs);

  return (
    <Foot style={[styles.dock, { paddingBottom }]}>
      {/* Or the list would end in slices of words. */}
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

/*
 * Shows a greeting, a demo and four tiles as ways to begin a conversation. It keeps no text
 * itself: a choice goes to the caller through a callback that opens the camera, fills the input or
 * sends at once. The two questions are sent because they are complete, while the shopping tile
 * only fills in a beginning that the member has to finish.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { getZonedParts } from '@/contracts/rules/zonedTime';
import { useSession } from '@/data/session/SessionProvider';
import { calmEnter, spacing, useMotionReduced, useThemeColor } from '@/design';
import { CalendarIcon, CameraIcon, CartIcon, PeopleIcon } from '@/design/icons';
import { greeting } from '@/time/labels';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { DemoCard } from './DemoCard';
import { Tile } from './Tile';

type Props = {
  /**
   * The greeting is worked out for this instant in `timeZone`, not from the phone's own clock and
   * zone.
   */
  now: Date;
  timeZone: string;
  /** Puts a text into the input: a whole message, or its beginning. */
  onFill: (text: string, isWhole?: boolean) => void;
  onCamera: () => void;
  /** Sends the text at once. */
  onAsk: (text: string) => void;
};

/** The chat's screen before the first message. */
export function ChatWelcome({ now, timeZone, onFill, onCamera, onAsk }: Props) {
  const { menuLabel } = useThemeColor();
  const still = useMotionReduced();
  // Undefined without a member, and empty if the name is only spaces. Both count as no name, so
  // the greeting then stands alone without a comma.
  const name = useSession().member?.displayName.trim();
  const hello = greeting(getZonedParts(now, timeZone));

  // With `handled`, a tile gets the first tap while the keyboard is open; by default that tap
  // would only close the keyboard. The demo's phrase is passed on as whole, but `Купить ` isn't,
  // and its trailing space lets the member type on directly. The tiles' `order` counts on across
  // both rows.
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.page}
    >
      <Animated.View entering={still ? undefined : calmEnter()} style={styles.greeting}>
        <ThemedText variant="bodyMedium" style={[styles.centred, { color: menuLabel }]}>
          {name ? `${hello}, ${name}` : hello}
        </ThemedText>
        <ThemedText variant="screenTitle" accessibilityRole="header" style={styles.centred}>
          Что запишем?
        </ThemedText>
      </Animated.View>
      <Animated.View entering={still ? undefined : calmEnter(120)}>
        <DemoCard onTry={(phrase) => onFill(phrase, true)} />
      </Animated.View>
      <ThemedText variant="eyebrow" style={styles.caption}>
        ИЛИ НАЧНИ С
      </ThemedText>
      <View style={styles.tiles}>
        <Tile
          order={0}
          Icon={CameraIcon}
          title="Фото расписания"
          hint="Кружок, школа, афиша"
          onPress={onCamera}
        />
        <Tile
          order={1}
          Icon={CalendarIcon}
          title="Что на выходных?"
          hint="Загляну в календарь"
          onPress={() => onAsk('Что у нас на выходных?')}
        />
      </View>
      <View style={styles.tiles}>
        <Tile
          order={2}
          Icon={PeopleIcon}
          title="Кто свободен?"
          hint="В субботу днём"
          onPress={() => onAsk('Кто свободен в субботу днём?')}
        />
        <Tile
          order={3}
          Icon={CartIcon}
          title="Список покупок"
          hint="Продиктуй — разложу"
          onPress={() => onFill('Купить ')}
        />
      </View>
    </ScrollView>
  );
}

/**
 * `flexGrow` makes the content at least as tall as the scroll view, which `justifyContent` needs
 * to centre it, and taller content still scrolls. On wide screens the column stops at 520, and
 * `alignSelf` keeps it in the middle.
 */
const styles = StyleSheet.create({
  page: {
    flexGrow: 1,
    alignSelf: 'center',
    justifyContent: 'center',
    width: '100%',
    maxWidth: 520,
    gap: spacing.sm,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
  },
  greeting: { paddingBottom: spacing.xs },
  centred: { textAlign: 'center' },
  caption: { marginTop: spacing.sm, marginLeft: spacing.xs },
  tiles: { flexDirection: 'row', gap: spacing.sm },
});

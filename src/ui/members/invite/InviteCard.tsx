/*
 * Shows an invite code with its expiry, and lets the user share it or, if the parent allows,
 * revoke it. The card serves two kinds of code: the family invite, which can be sent again and
 * again, and an `own` code, which is replaced once it has been used up. `spent` links the two
 * rows: sharing or revoking records the code there, and `ShareRow` then gets `renew` for its next
 * press. New codes reach the card through the `code` prop, so the parent has to pass them in.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { formatDate, formatTime } from '@/contracts/rules/formats';
import { deviceTimezone } from '@/contracts/rules/timezone';
import {
  calmPop,
  fontFamily,
  radius,
  shadows,
  spacing,
  useMotionReduced,
  useThemeColor,
} from '@/design';
import { Button } from '@/ui/primitives/Button';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { OnceRead } from '@/ui/sheet/OnceRead';
import { ReadFirst } from '@/ui/spoken/ReadFirst';
import { SpokenText } from '@/ui/spoken/SpokenText';
import { useSpoken } from '@/ui/spoken/useSpoken';
import { heardCode } from '../heardCode';
import { adultInviteMessage } from './inviteMessages';
import { type ShareResult, shareText } from './share';

/**
 * The parts that differ from the family invite. Without this object the card falls back to the
 * common title and message, and never renews a code.
 */
type OwnCode = {
  title: string;
  messageOf: (code: string) => string;
  /** Issues a new code when this one is shared again; null if that failed. */
  renew: () => Promise<string | null>;
};

type Props = {
  /** For a code that signs in one phone as an existing member. */
  own?: OwnCode;
  code: string;
  expiresAt: string;
  hint: string;
  inviterName: string;
  busy?: boolean;
  /** If absent, the code can't be revoked. */
  onRevoke?: () => void;
};

/** «12 сентября, 09:05» */
function expiryLabel(expiresAt: string): string {
  // Date and time use the same zone. Otherwise, close to midnight, the label could pair one day
  // with the hour of another.
  const zone = deviceTimezone();
  return `${formatDate(expiresAt, zone)}, ${formatTime(expiresAt, zone)}`;
}

export function InviteCard({
  own,
  code,
  expiresAt,
  hint,
  inviterName,
  busy = false,
  onRevoke,
}: Props) {
  // An example with an `own` code A: the first press shares A and sets `spent` to A. The next
  // press finds them equal, calls `renew` and shares B. Once the parent passes B in, B is marked
  // as spent too, and a further press renews again. If the sheet was closed without sharing, the
  // code stays unspent, and the next press offers the same one.
  const { surface } = useThemeColor();
  const still = useMotionReduced();
  const lifetime = `Действует до ${expiryLabel(expiresAt)}`;
  const news = useSpoken(`Код готов. ${lifetime}`);
  // Shared or revoked. It is still on the screen if the response with the new code was lost.
  const [spent, setSpent] = useState('');

  return (
    <Animated.View
      entering={still ? undefined : calmPop()}
      style={[styles.card, { backgroundColor: surface }]}
    >
      <ThemedText variant="eyebrow">{own?.title ?? 'КОД ПРИГЛАШЕНИЯ — НА ПЯТЕРЫХ'}</ThemedText>
      <ThemedText
        selectable
        numberOfLines={1}
        adjustsFontSizeToFit
        {...heardCode('Код приглашения: ', code)}
        style={styles.code}
      >
        {code}
      </ThemedText>
      <View style={styles.texts}>
        <ThemedText variant="bodyMedium" {...news}>
          {lifetime}
        </ThemedText>
        <ThemedText variant="subhead">{hint}</ThemedText>
      </View>
      <ShareRow
        code={code}
        messageOf={own?.messageOf ?? ((one) => adultInviteMessage(inviterName, one))}
        renew={code === spent ? own?.renew : undefined}
        onShared={setSpent}
      />
      {onRevoke && (
        <RevokeRow
          busy={busy}
          onRevoke={() => {
            // A revoked code must not be sent out again. Marking it makes the next share of an
            // `own` code ask for a new one, even if this one is still shown.
            setSpent(code);
            onRevoke();
          }}
        />
      )}
    </Animated.View>
  );
}

/**
 * Results without an entry here have no caption of their own.
 */
const CAPTIONS: Partial<Record<ShareResult, string>> = {
  copied: 'Текст скопирован',
  failed: 'Не получилось поделиться — выдели код вручную',
};

type ShareProps = Pick<Props, 'code'> &
  Pick<OwnCode, 'messageOf'> &
  Partial<Pick<OwnCode, 'renew'>> & { onShared: (code: string) => void };

function ShareRow({ code, messageOf, renew, onShared }: ShareProps) {
  const [caption, setCaption] = useState('');

  const share = async () => {
    // Uses the code that `renew` returns, because the `code` prop still holds the old one during
    // this call.
    const current = renew ? await renew() : code;
    // Renewing failed: nothing is shared, and the caption and `spent` stay as they were.
    if (current === null) return;
    const result = await shareText(messageOf(current));
    // Copying spends the code just like sharing does. A failed attempt doesn't, so the code can be
    // tried again without a renewal.
    if (result === 'shared' || result === 'copied') onShared(current);
    // A result without a caption leaves the previous text in place. The updater form reads the
    // latest caption, since the share sheet may have been open for a while.
    setCaption((before) => CAPTIONS[result] ?? before);
  };

  return (
    <View style={styles.texts}>
      <Button title="Поделиться" onPress={share} />
      {caption !== '' && (
        <SpokenText variant="subhead" style={styles.centered}>
          {caption}
        </SpokenText>
      )}
    </View>
  );
}

/**
 * Asks before revoking, in place of the button, because the old code stops working for everyone
 * who has it. The question is local state: the parent hears only the final yes.
 */
function RevokeRow({ busy, onRevoke }: { busy: boolean; onRevoke: () => void }) {
  const [isAsking, setAsking] = useState(false);

  if (!isAsking) {
    return (
      <Button
        title="Отозвать и выдать новый"
        variant="soft"
        loading={busy}
        onPress={() => setAsking(true)}
      />
    );
  }

  const revoke = () => {
    // Goes back to the first button right away, and that button shows the loading state while the
    // parent's `busy` is set.
    setAsking(false);
    onRevoke();
  };

  return (
    <View style={styles.question}>
      <ReadFirst variant="body">
        Этот код перестанет работать — даже у тех, кому его уже переслали. Выдать новый?
      </ReadFirst>
      <View style={styles.answers}>
        <Button
          title="Не надо"
          variant="soft"
          disabled={busy}
          onPress={() => setAsking(false)}
          style={[styles.half, styles.narrow]}
        />
        <OnceRead style={styles.half}>
          <Button title="Выдать новый" loading={busy} onPress={revoke} style={styles.narrow} />
        </OnceRead>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    padding: spacing.md,
    gap: 12,
    borderRadius: radius.group,
    borderCurve: 'continuous',
    ...shadows.card,
  },
  code: { fontSize: 44, lineHeight: 52, letterSpacing: 4, fontFamily: fontFamily.displayBold },
  texts: { gap: spacing.xs },
  centered: { textAlign: 'center' },
  question: { gap: 12 },
  answers: { flexDirection: 'row', gap: spacing.sm },
  half: { flex: 1 },
  narrow: { paddingHorizontal: spacing.sm },
});

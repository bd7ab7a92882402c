/*
 * Offers two ways to invite from one card: FamilyCircle for personal links and a button that sends
 * the family's shared code to a chat. Both report how sharing went into the same last state, so
 * the line at the bottom speaks of the latest attempt, whichever way it was made. When there is an
 * error with the code, the chat button gives way to the message and a button that issues a new
 * one.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSession } from '@/data/session/SessionProvider';
import { fontFamily, radius, useThemeColor } from '@/design';
import { heardCode } from '@/ui/members/heardCode';
import { adultInviteMessage } from '@/ui/members/invite/inviteMessages';
import { ShareButton } from '@/ui/members/invite/ShareButton';
import { personalShareNote, type ShareResult, shareText } from '@/ui/members/invite/share';
import { haptics } from '@/ui/primitives/haptics';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { SpokenText } from '@/ui/spoken/SpokenText';
import { CtaButton } from '@/ui/stage/CtaButton';
import { typesetSmall } from '@/ui/typeset';
import { FamilyCircle } from '../../circle/FamilyCircle';
import { StageCard } from '../../kit/StageCard';
import { StatusText } from '../../kit/StatusText';
import type { FirstInvite } from './useFirstInvite';

/**
 * Null stands for nothing worth saying: after a share or a dismissal the card goes back to the
 * line on how long the link is valid.
 */
const NOTES: Record<ShareResult, string | null> = {
  shared: null,
  dismissed: null,
  copied: 'Текст приглашения скопирован — вставь в семейный чат',
  failed: 'Не получилось поделиться — продиктуй код или скопируй его',
};

/** Invites people one by one, each with a personal link, or all at once in the family chat. */
export function InviteCodeCard({ code, error, issue }: FirstInvite) {
  const { member } = useSession();
  const { separator, muted, danger } = useThemeColor();
  // Set by the chat button alone. Personal links don't count, so they leave its title unchanged.
  const [hasShared, setShared] = useState(false);
  // The note is stored beside the result because the same result is worded differently for a
  // personal link and for the chat. The result is still needed: a failure of either kind brings up
  // the code itself, to be read out or copied.
  const [last, setLast] = useState<{ result: ShareResult; note: string | null } | null>(null);
  const inviterName = member?.displayName ?? '';

  const share = async () => {
    // The button is disabled without a code. The check also narrows the type for the message
    // below.
    if (code === null) return;
    const result = await shareText(adultInviteMessage(inviterName, code));
    // A copied text counts as success too, since the invite can now be pasted. Only its note
    // differs, telling the person to do that.
    if (result === 'shared' || result === 'copied') {
      haptics.success();
      setShared(true);
    }
    setLast({ result, note: NOTES[result] });
  };

  // StatusText is keyed by its note, so a different note mounts a new one, while the same note
  // twice in a row keeps the old one.
  return (
    <StageCard style={styles.card}>
      <FamilyCircle
        code={code}
        inviterName={inviterName}
        onShared={(result) => setLast({ result, note: personalShareNote(result) })}
      />
      <View style={[styles.divider, { backgroundColor: separator }]} />
      <ThemedText variant="eyebrow" accessibilityRole="header" style={{ color: muted }}>
        ВСЕМ СРАЗУ
      </ThemedText>
      {error === null ? (
        <ShareButton
          tone="soft"
          title={hasShared ? 'Ещё в чат' : 'В семейный чат'}
          accessibilityLabel="Отправить ссылку-приглашение в семейный чат"
          onPress={share}
          disabled={code === null}
        />
      ) : (
        <>
          <SpokenText isAlert variant="subhead" style={{ color: danger }}>
            {error}
          </SpokenText>
          <CtaButton title="Выпустить код" tone="soft" onPress={issue} />
        </>
      )}
      {last?.note ? (
        <StatusText key={last.note}>{typesetSmall(last.note)}</StatusText>
      ) : (
        <ThemedText variant="subhead">Ссылка действует сутки.</ThemedText>
      )}
      {last?.result === 'failed' && (
        <ThemedText
          selectable
          variant="title"
          {...heardCode('Код приглашения: ', code ?? '')}
          style={styles.code}
        >
          {code}
        </ThemedText>
      )}
    </StageCard>
  );
}

const styles = StyleSheet.create({
  card: {
    padding: 18,
    gap: 12,
    borderRadius: radius.group,
  },
  code: { fontFamily: fontFamily.displayBold, letterSpacing: 4 },
  divider: { height: StyleSheet.hairlineWidth, marginVertical: 4 },
});

/*
 * Draws the offers that still wait for a decision: EditOffer for a choice between records,
 * BulkEditOffer for all of them at once. Each creates one entry action and hands it to OfferFrame,
 * which adds the heading, the refusal pill and the error around the buttons. The same pending flag
 * therefore disables or marks as loading both the ways to accept and the way to refuse.
 */
import { type ReactNode, use } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { fontFamily, text, useThemeColor } from '@/design';
import type { EditOfferView } from '@/time/editOfferView';
import { Button } from '@/ui/primitives/Button';
import {
  AnswerContext,
  AssistantText,
  ChatCard,
  ChatPill,
  ChatPills,
  type EntryAction,
  EntryError,
  type EntryOf,
  useEntryAction,
} from '../../turn';
import { CandidateButton, CandidateLines } from './Candidate';
import { applyToOne, seriesHeads } from './offerChoices';

type Props = { entry: EntryOf<'edit_offer'>; view: EditOfferView };

/** Offers up to three records that the member may mean. They choose one, or its whole series. */
export function EditOffer({ entry, view }: Props) {
  const { label } = useThemeColor();
  const action = useEntryAction(entry);
  const { run, pending } = action;
  // The ref from the context goes to the first candidate only, so one element stands for the
  // decision.
  const { decision } = use(AnswerContext);
  const { head, candidates } = view;
  // With exactly one candidate, a button with applyLabel appears below, and does the same as
  // pressing the row. With several there is no such button, as it couldn't tell which record is
  // meant.
  const only = candidates.length === 1 ? candidates[0] : undefined;
  const apply = (eventId: string) => run(applyToOne(view.operation, eventId));

  // For the spoken change, a new time wins: ' → 19:00' becomes 'На 19:00'. If newWhen is null, the
  // changes and the detail are joined by commas, and empty ones are filtered out. Series buttons
  // come from seriesHeads, so two candidates of one series share a single button, which sends the
  // eventId of the first with the scope 'series'.
  return (
    <OfferFrame head={head} action={action}>
      {candidates.map((candidate, position) => (
        <CandidateButton
          key={candidate.eventId}
          ref={position === 0 ? decision : undefined}
          candidate={candidate}
          head={head}
          change={
            candidate.newWhen?.replace(' → ', 'На ') ??
            [...view.changes, view.detail].filter(Boolean).join(', ')
          }
          hasChevron={!only}
          disabled={pending}
          onPress={() => apply(candidate.eventId)}
        />
      ))}
      {view.changes.length > 0 && (
        <Text style={[text.body, { color: label }]}>{view.changes.join('\n')}</Text>
      )}
      <Remark text={view.detail} />
      <Remark text={view.seriesNote} />
      {only && (
        <Button title={view.applyLabel} loading={pending} onPress={() => apply(only.eventId)} />
      )}
      {seriesHeads(view).map(({ eventId, title }) => (
        <Button
          key={eventId}
          variant="soft"
          title={`Вся серия «${title}»`}
          disabled={pending}
          onPress={() => run({ action: 'edit_apply', eventId, scope: 'series' })}
        />
      ))}
    </OfferFrame>
  );
}

/** Offers a change of many records, which is applied to all of them or none. */
export function BulkEditOffer({ entry, view }: Props) {
  const action = useEntryAction(entry);
  // How many records are not listed. Zero, or a view without bulk, draws no line, while 4 gives «и
  // ещё 4».
  const more = view.bulk?.more ?? 0;
  return (
    <OfferFrame head={view.head} action={action}>
      <Remark text={view.detail} />
      {view.candidates.map((candidate) => (
        <View key={candidate.eventId} accessible>
          <CandidateLines candidate={candidate} />
        </View>
      ))}
      <Remark text={more > 0 ? `и ещё ${more}` : null} />
      <Button
        title={view.applyLabel}
        loading={action.pending}
        onPress={() => action.run({ action: 'edit_apply_all' })}
      />
    </OfferFrame>
  );
}

type FrameProps = { head: string; action: EntryAction; children: ReactNode };

/**
 * Takes the action from its caller instead of creating one, so that «Не надо» waits for the same
 * request as the buttons in children, and a failure of either shows in the same place.
 */
function OfferFrame({ head, action, children }: FrameProps) {
  return (
    <>
      <AssistantText strong>{head}</AssistantText>
      <ChatCard>
        {children}
        <ChatPills>
          <ChatPill
            onCard
            label="Не надо"
            disabled={action.pending}
            onPress={() => action.run({ action: 'edit_dismiss' })}
          />
        </ChatPills>
        <EntryError error={action.error} />
      </ChatCard>
    </>
  );
}

/**
 * Draws nothing for null or an empty string, so callers can pass optional texts without a check.
 */
function Remark({ text }: { text: string | null }) {
  const { secondaryLabel } = useThemeColor();
  return text ? <Text style={[styles.remark, { color: secondaryLabel }]}>{text}</Text> : null;
}

const styles = StyleSheet.create({
  remark: { fontSize: 13, lineHeight: 18, fontFamily: fontFamily.textMedium },
});

/*
 * Picks the component for an assistant entry by its type and passes the props on unchanged.
 * Notices take one more step, because their reason decides between three components.
 */
import type { ComponentType } from 'react';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import type { useMembers } from '@/data/session/useMembers';
import type { EntryProps } from '../turn';
import { AnswerEntry } from './answer/AnswerEntry';
import { EditOfferEntry } from './editOffer/EditOfferEntry';
import { MemoryEntry } from './memory/MemoryEntry';
import { AssistantMessageEntry } from './message/AssistantMessageEntry';
import { NoticeEntry } from './notice/NoticeEntry';
import { TextEntry } from './notice/TextEntry';
import { ProposalEntry } from './proposal/ProposalEntry';
import { SettingsEntry } from './settings/SettingsEntry';

type EntryType = ChatAssistantEntry['type'];

export type RendererProps<Type extends EntryType = EntryType> = EntryProps<Type> & {
  members: ReturnType<typeof useMembers>;
};

/**
 * The mapped type demands a renderer for every entry type in the contract, with props that fit. A
 * type added there doesn't compile until it is listed here.
 */
const ENTRY_RENDERERS: { [Type in EntryType]: ComponentType<RendererProps<Type>> } = {
  card: ProposalEntry,
  answer: AnswerEntry,
  assistant_message: AssistantMessageEntry,
  edit_offer: EditOfferEntry,
  notice: NoticeByReason,
  chat_reply: TextEntry,
  clarification: TextEntry,
};

export function AssistantEntryView(props: RendererProps) {
  // The cast is needed because TypeScript can't link the looked-up component to this particular
  // entry. It also admits undefined, which the contract types rule out.
  const Renderer = ENTRY_RENDERERS[props.entry.type] as ComponentType<RendererProps> | undefined;
  // A newer service may send entry types that this version can't render.
  return Renderer ? <Renderer {...props} /> : null;
}

/**
 * Saved memories and changed settings have their own views; any other reason gets the general
 * notice.
 */
function NoticeByReason({ entry, start }: EntryProps<'notice'>) {
  const { reason } = entry.payload;
  if (reason === 'memory_saved') return <MemoryEntry entry={entry} start={start} />;
  if (reason === 'settings_changed') return <SettingsEntry entry={entry} start={start} />;
  return <NoticeEntry entry={entry} start={start} />;
}

/*
 * Turns the actions of a reply, or a single address, into pills that open a screen.
 * `assistantActionLinks` picks the links, and a press goes through `openFromChat`, which tells
 * tabs from other screens.
 */
import type { AssistantAction } from '@/contracts/chat/assistantActions';
import { assistantActionLinks } from './assistantActionLinks';
import { ChatPill, ChatPills } from './ChatPill';
import { openFromChat } from './openFromChat';

type Props = { label: string; href: string; onCard?: boolean; accessibilityLabel?: string };

export function LinkPill({ href, ...pill }: Props) {
  return <ChatPill kind="open" {...pill} onPress={() => openFromChat(href)} />;
}

/** Links to the screens that a reply mentions. */
export function AssistantActionPills({ actions }: { actions?: readonly AssistantAction[] }) {
  const links = assistantActionLinks(actions);
  // Also the case for undefined actions and for `OPEN_APP` alone, which has no link.
  if (links.length === 0) return null;
  return (
    <ChatPills>
      {links.map(({ action, label, href }) => (
        <LinkPill key={action} label={label} href={href} />
      ))}
    </ChatPills>
  );
}

/*
 * Passes a message through a list of rules and returns the first reply. An edit offer that is
 * still undecided is completed here: for a child, `offeredToChild` first cuts it down, and the
 * result of `secretWarning` is attached as `first`. Other replies go out unchanged.
 */
import { asksToHide } from '@/contracts/rules/phrase/secret/isSecret';
import type { Service } from '../../store/service';
import { calledIn, type Heard } from '../words/heard';
import { splitPrivacy } from '../words/remarks';
import type { Reply } from '../words/reply';
import { accept } from './accept';
import { offeredToChild } from './childsWish';
import { editExisting } from './editExisting';
import { join } from './join';
import { leave } from './leave';
import { report } from './report';
import { secretWarning } from './secretWarning';

/**
 * The order matters, because the first rule that replies ends the search: `accept` sees an
 * approval before `editExisting` can read it as an edit.
 */
const RULES = [leave, join, accept, editExisting, report];

/** Changes what exists already, or offers to. */
export function change(service: Service, message: Heard): Reply | null {
  const { said } = splitPrivacy(message);
  // «Перенеси сюрприз на субботу» only names the record.
  const isSecret = said.text !== message.text || asksToHide(message.norm, calledIn(message));
  const heard = { ...said, isSecret };
  for (const rule of RULES) {
    const reply = rule(service, heard);
    if (!reply) continue;
    const { type, payload } = reply.delivery;
    // A resolution means that the change is already decided, so there is nothing left to confirm.
    const isOffer = type === 'edit_offer' && !payload.resolution;
    if (!isOffer) return reply;
    const isChild = heard.me.profile.role === 'CHILD';
    const offered = isChild ? offeredToChild(service, heard, payload) : reply;
    return { ...offered, first: secretWarning(service, heard, payload) };
  }
  return null;
}

import { useState } from 'react';

type Closed = null | undefined | false;

/** A refetched copy of a record is still the same record. */
const identityOf = (subject: unknown) =>
  typeof subject === 'object' && subject !== null && 'id' in subject ? subject.id : subject;

/**
 * For a sheet that is open while it has a subject: a record, a mode, or just `true`. Don't create
 * the subject during render: it needs a stable identity, like any prop.
 *
 *     const { shown, key, visible } = useSheetBody(task);
 *     return shown && <TaskSheetBody key={key} task={shown} visible={visible} />;
 */
export function useSheetBody<Subject>(subject: Subject | Closed) {
  const given = subject === undefined || subject === false ? null : subject;
  const [body, setBody] = useState({ shown: given, key: 0, visible: given !== null });
  if (given === (body.visible ? body.shown : null)) return body;

  const next = bodyAfter(body, given);
  setBody(next);
  return next;
}

export type SheetBody<Subject> = {
  /** The subject. While the sheet slides out, the last one it had. */
  shown: Subject | null;
  /** New for each opening and each other subject: text and errors from before are gone. */
  key: number;
  visible: boolean;
};

export function bodyAfter<Subject>(
  body: SheetBody<Subject>,
  subject: Subject | null,
): SheetBody<Subject> {
  if (subject === null) return { ...body, visible: false };
  const staysOpen = body.visible && identityOf(subject) === identityOf(body.shown);
  return { shown: subject, key: staysOpen ? body.key : body.key + 1, visible: true };
}

/**
 * Turns the state of a form into at most one status line. The facts are checked from the most to
 * the least urgent, and the first that holds decides.
 */
type Facts = { emptyName: boolean; error: string | null; busy: boolean; saved: boolean };

export type ProfileStatus = { text: string; danger: boolean };

/** The line under the form. The most urgent message wins. */
export function profileStatus({ emptyName, error, busy, saved }: Facts): ProfileStatus | null {
  if (emptyName) return { text: 'Имя не может быть пустым', danger: true };
  if (error) return { text: error, danger: true };
  if (busy) return { text: 'Сохраняю…', danger: false };
  if (saved) return { text: 'Сохранено', danger: false };
  return null;
}

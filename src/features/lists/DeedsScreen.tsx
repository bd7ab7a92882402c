/*
 * Renders a fixed empty state titled «Списки», without props or state.
 */
import { EmptyTab } from '@/ui/states/EmptyTab';

export const DeedsScreen = () => (
  <EmptyTab
    title="Списки"
    message="Тут ничего не потеряется"
    hint="Дела, покупки и заметки, общие для всех домашних"
    mood="writing"
  />
);

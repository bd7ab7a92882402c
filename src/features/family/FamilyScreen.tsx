import { EmptyTab } from '@/ui/states/EmptyTab';

export const FamilyScreen = () => (
  <EmptyTab
    title="Семья"
    message="Здесь все свои"
    hint="Кто есть кто, звёзды за помощь и то, что важно помнить друг о друге"
    mood="happy"
  />
);

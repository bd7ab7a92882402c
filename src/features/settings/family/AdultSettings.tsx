/*
 * Lets an adult edit the family's name and time zone, which save themselves, and gives access to
 * the deletion of the family. Edits go into the form's `values` first, and `save` sends them. The
 * deletion is kept apart from the form, but both report their errors in the same line.
 */
import type { Family, FamilyMember } from '@/contracts/members';
import { useSession } from '@/data/session/SessionProvider';
import { ErrorLine } from '@/ui/settings/ErrorLine';
import { sayOnArrival } from '@/ui/spoken/sayOnArrival';
import { useOnChange } from '@/ui/useOnChange';
import { useSelfSavingForm } from '../useSelfSavingForm';
import { DangerZone } from './DangerZone';
import { FamilyFrame } from './FamilyFrame';
import { NameAndZoneCard } from './NameAndZoneCard';
import { useFamilyDeletion } from './useFamilyDeletion';

export function AdultSettings({ family, adult }: { family: Family; adult: FamilyMember }) {
  const { updateFamilySettings } = useSession();
  const { values, edit, save, isSaving, error } = useSelfSavingForm(
    { name: family.name, timezone: family.settings.timezone },
    {
      id: family.id,
      unsaved: 'Настройки семьи не сохранились',
      givesWay: true,
      send: updateFamilySettings,
    },
  );
  // Runs at the start and at the end of a save. The start is ignored, and an end with an error
  // stays silent, so «Сохранено» is said for a success only.
  useOnChange(isSaving, () => {
    if (!isSaving && !error) sayOnArrival('Сохранено');
  });
  const deletion = useFamilyDeletion(family);
  // A failed save hides an error of the deletion for as long as it lasts.
  const trouble = error ?? deletion.error;

  const pickZone = (timezone: string) => {
    // A zone is complete once picked, so it is saved at once, while a name waits for `onNameDone`.
    // The edit has to come first, or `save` would send the old zone. Both run in one handler, so
    // `save` must see the edit without waiting for a render.
    edit({ timezone });
    save();
  };

  return (
    <FamilyFrame isSaving={isSaving}>
      <NameAndZoneCard
        name={values.name}
        onName={(name) => edit({ name })}
        onNameDone={save}
        timezone={values.timezone}
        onZone={pickZone}
      />
      {trouble && <ErrorLine>{trouble}</ErrorLine>}
      <DangerZone family={family} adult={adult} deletion={deletion} />
    </FamilyFrame>
  );
}

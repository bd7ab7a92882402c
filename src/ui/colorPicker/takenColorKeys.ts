type FamilyColors = Readonly<{
  members: readonly Readonly<{ id: string; colorKey: number; displayName: string }>[];
}>;

/** The colours that other members have taken: `colorKey` → name. */
export const takenColorKeys = (
  family: FamilyColors | null | undefined,
  ownId: string | null | undefined,
): Map<number, string> =>
  new Map(
    (family?.members ?? [])
      .filter(({ id }) => id !== ownId)
      .map(({ colorKey, displayName }) => [colorKey, displayName]),
  );

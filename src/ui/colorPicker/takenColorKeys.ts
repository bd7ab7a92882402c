type FamilyColors = Readonly<{
  members: readonly Readonly<{ id: string; colorKey: number; displayName: string }>[];
}>;

/** Who in the family already holds which colour. One's own is never taken. */
export const takenColorKeys = (
  family: FamilyColors | null | undefined,
  ownId: string | null | undefined,
): Map<number, string> =>
  new Map(
    (family?.members ?? [])
      .filter(({ id }) => id !== ownId)
      .map(({ colorKey, displayName }) => [colorKey, displayName]),
  );

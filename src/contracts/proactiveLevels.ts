/** How often the assistant writes without being asked. */
export const PROACTIVE_LEVELS = ['quiet', 'normal', 'caring'] as const;
export type ProactiveLevel = (typeof PROACTIVE_LEVELS)[number];

/**
 * These switches, together with the two digests, form the settings that a level fixes.
 */
export const PROACTIVE_SWITCHES = [
  'notifyFamilyChanges',
  'notifyAssigned',
  'notifyOverlaps',
] as const;
export type ProactiveSwitch = (typeof PROACTIVE_SWITCHES)[number];

export type ProactiveSettings = Record<
  'morningDigest' | 'eveningDigest' | ProactiveSwitch,
  boolean
>;

/**
 * Each level keeps what the one before it turned on: quiet has only notifyAssigned, normal adds
 * the digests and family changes, caring adds overlaps. No two presets may be equal, or the later
 * one could not be recognised.
 */
export const PROACTIVE_PRESETS: Record<ProactiveLevel, ProactiveSettings> = {
  quiet: {
    morningDigest: false,
    eveningDigest: false,
    notifyFamilyChanges: false,
    notifyAssigned: true,
    notifyOverlaps: false,
  },
  normal: {
    morningDigest: true,
    eveningDigest: true,
    notifyFamilyChanges: true,
    notifyAssigned: true,
    notifyOverlaps: false,
  },
  caring: {
    morningDigest: true,
    eveningDigest: true,
    notifyFamilyChanges: true,
    notifyAssigned: true,
    notifyOverlaps: true,
  },
};

/**
 * The record type gives every preset the same keys, so any of them could supply this list.
 */
const PRESET_FIELDS = Object.keys(PROACTIVE_PRESETS.normal) as (keyof ProactiveSettings)[];

/** Null: the member's switches match none of the levels. */
export function proactiveLevelOf(settings: ProactiveSettings): ProactiveLevel | null {
  // All five switches must match: the normal preset with eveningDigest turned off fits no level
  // and gives null.
  const fits = (level: ProactiveLevel) =>
    PRESET_FIELDS.every((field) => settings[field] === PROACTIVE_PRESETS[level][field]);
  return PROACTIVE_LEVELS.find(fits) ?? null;
}

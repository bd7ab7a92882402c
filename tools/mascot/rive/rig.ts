// Finds out which layer moves which group.
import type { Layer, Timeline } from './description';

/**
 * Tracks with these properties shift, turn or scale a group on the layer's own handle. The three
 * in `TAKES_AWAY` go to the shared handles 'to' and 'grip' instead, so `layersOf` leaves them out
 * and `isTaken` looks only for them.
 */
const MOVEMENTS = ['x', 'y', 'rotation', 'scaleX', 'scaleY'] as const;
const TAKES_AWAY = ['toX', 'toY', 'grip'] as const;

export type Movement = (typeof MOVEMENTS)[number];
export type Track = {
  readonly name: string;
  readonly group: string;
  readonly property: Movement | (typeof TAKES_AWAY)[number];
};
export type Rig = {
  readonly layersOf: (group: string) => readonly string[];
  readonly isTaken: (group: string) => boolean;
};

/**
 * Loops come before shots, and a timeline's index here becomes its animation number within the
 * layer. `Timelines.prepare` and the state machine both count by this list, so they must keep
 * sharing it.
 */
export const timelinesOf = ({
  loops,
  shots,
}: Layer): readonly (readonly [name: string, timeline: Timeline])[] => [
  ...Object.entries(loops),
  ...Object.entries(shots ?? {}),
];

/** Everything that the timelines of a layer move. */
export const tracksOf = (layer: Layer): Track[] =>
  [...new Set(timelinesOf(layer).flatMap(([, { tracks }]) => Object.keys(tracks ?? {})))].map(
    parse,
  );

export const outlinesOf = (layer: Layer): string[] => [
  ...new Set(timelinesOf(layer).flatMap(([, { outlines }]) => Object.keys(outlines ?? {}))),
];

export const isMovement = (property: string): property is Movement =>
  MOVEMENTS.some((known) => known === property);

export function rigOf(layers: readonly Layer[]): Rig {
  const tracks = layers.flatMap((layer) =>
    tracksOf(layer).map((track) => ({ ...track, layer: layer.name })),
  );
  return {
    // A layer that moves the group by both x and y is named once, and names keep the order of
    // `layers`.
    layersOf: (group) => [
      ...new Set(
        tracks
          .filter((track) => track.group === group && isMovement(track.property))
          .map(({ layer }) => layer),
      ),
    ],
    isTaken: (group) =>
      tracks.some((track) => track.group === group && !isMovement(track.property)),
  };
}

function parse(name: string): Track {
  // 'arm.rotation' gives group 'arm' and property 'rotation'. Without a dot `wanted` is undefined,
  // so the name is rejected below.
  const [group = '', wanted] = name.split('.');
  const property = [...MOVEMENTS, ...TAKES_AWAY].find((known) => known === wanted);
  if (!property) throw new Error(`${name} is not 'group.property'`);
  return { name, group, property };
}

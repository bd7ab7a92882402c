// How a character is described. Lengths are artboard units, positions are places on the artboard (never relative to a
// parent), angles are degrees clockwise, times are seconds.

export type Place = readonly [x: number, y: number];
export type Corner = readonly [x: number, y: number, radius?: number];
/** A point the line runs through smoothly, heading `direction`, with the lengths of its two handles. */
export type Smooth = readonly [
  x: number,
  y: number,
  direction: number,
  before: number,
  after: number,
];
export type Outline = readonly (Corner | Smooth)[];

export type Paint =
  string | { readonly from: Place; readonly to: Place; readonly colors: readonly string[] };

export type Shape = {
  readonly id?: string;
  readonly outline: Outline;
  readonly open?: boolean;
  readonly fill?: Paint;
  readonly line?: readonly [paint: Paint, thickness: number];
  /** The id of a shape outside of which this one is invisible. */
  readonly within?: string;
  /** Groups that bend the outline, each with the place where it alone has a hold of it. */
  readonly bends?: readonly (readonly [group: string, at: Place])[];
};

export type Group = {
  readonly id: string;
  /** The group turns and scales around this place. */
  readonly pivot: Place;
  readonly turned?: number;
  /** At rest it has no size: a timeline that gives it a scale makes it appear. */
  readonly hidden?: true;
  readonly parts: readonly Part[];
};

/** Parts are listed from back to front. */
export type Part = Shape | Group;

export type Times<Value> = { readonly [second: number]: Value };

/**
 * Movements over time, by 'group.property'. `x`, `y` and `rotation` add to the drawn state, `scaleX` and `scaleY`
 * multiply it. `toX`, `toY` (a place) and `grip` (0 to 1) take a group away from where all layers have put it.
 */
export type Tracks = { readonly [track: string]: Times<number> };
/** Shapes that are redrawn over time. Every outline of a shape needs the same number of smooth points. */
export type Outlines = { readonly [shape: string]: Times<Outline> };
export type Timeline = {
  readonly seconds: number;
  readonly tracks?: Tracks;
  readonly outlines?: Outlines;
};

export type Layer = {
  readonly name: string;
  /** The enum that chooses among `loops`. A layer without one has nothing to do between its shots. */
  readonly follows?: string;
  readonly loops: { readonly [value: string]: Timeline };
  /** Played once, by the trigger of the same name. */
  readonly shots?: { readonly [trigger: string]: Timeline };
  /** Seconds that a change takes. */
  readonly mix: number;
  /** Shots that start anew when their trigger fires again; the others finish first. */
  readonly repeats?: readonly string[];
  /** Changes swing a little beyond their goal. */
  readonly springy?: boolean;
};

/** A number from -1 to 1 that moves groups by up to `reach` each way, smoothly. */
export type Gaze = {
  readonly input: string;
  readonly groups: readonly string[];
  readonly property: 'x' | 'y';
  readonly reach: number;
  readonly seconds: number;
};

export type Inputs = { readonly [name: string]: readonly string[] | number | 'trigger' };

export type Character = {
  readonly name: string;
  readonly machine: string;
  readonly size: number;
  readonly inputs: Inputs;
  readonly drawing: readonly Part[];
  readonly gazes: readonly Gaze[];
  readonly layers: readonly Layer[];
};

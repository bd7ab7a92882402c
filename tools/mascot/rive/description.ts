// The types that describe a character. Lengths are in artboard units, positions are places on the
// artboard (never relative to a parent), angles are in degrees clockwise, times in seconds.

export type Place = readonly [x: number, y: number];
export type Corner = readonly [x: number, y: number, radius?: number];
/** A smooth point of a line, with the direction of the line and the lengths of both handles. */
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
  /** The id of the shape that clips this one. */
  readonly within?: string;
  /** Groups that bend the outline, each with the place that follows this group alone. */
  readonly bends?: readonly (readonly [group: string, at: Place])[];
};

export type Group = {
  readonly id: string;
  /** The group rotates and scales around this place. */
  readonly pivot: Place;
  readonly turned?: number;
  /** Has no size at rest. It appears when a timeline gives it a scale. */
  readonly hidden?: true;
  readonly parts: readonly Part[];
};

/** Parts are listed from back to front. */
export type Part = Shape | Group;

export type Times<Value> = { readonly [second: number]: Value };

/**
 * Movements over time, by 'group.property'. `x`, `y` and `rotation` are added to the drawn state,
 * `scaleX` and `scaleY` multiply it. `grip` (0 to 1) pulls a group to the place `toX`, `toY`.
 */
export type Tracks = { readonly [track: string]: Times<number> };
/** Shapes that change over time. All outlines of a shape need the same number of smooth points. */
export type Outlines = { readonly [shape: string]: Times<Outline> };
export type Timeline = {
  readonly seconds: number;
  readonly tracks?: Tracks;
  readonly outlines?: Outlines;
};

export type Layer = {
  readonly name: string;
  /** The enum input that selects one of `loops`. Without it, the layer rests between its shots. */
  readonly follows?: string;
  readonly loops: { readonly [value: string]: Timeline };
  /** Animations that play once, started by the trigger of the same name. */
  readonly shots?: { readonly [trigger: string]: Timeline };
  /** The duration of a transition, in seconds. */
  readonly mix: number;
  /** Shots that restart when their trigger fires again. The others finish first. */
  readonly repeats?: readonly string[];
  /** Transitions overshoot a little. */
  readonly springy?: boolean;
};

/** An input from -1 to 1 that smoothly moves groups by up to `reach` in either direction. */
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

// Converts the timelines of layers to keyframes.
import { type Artboard, isSmooth, radians } from './artboard';
import type { Layer, Outline, Smooth, Times } from './description';
import { type Ease, type Key, keysOf } from './easing';
import { propertyKey, type RiveFile } from './format';
import { isMovement, outlinesOf, type Track, timelinesOf, tracksOf } from './rig';

const FRAMES_PER_SECOND = 60;
const CURVED = 2;
const LINEAR = 1;
/**
 * What a movement returns to in a timeline that has no track for it. Scales rest at 1, since 0
 * would make the group vanish.
 */
const REST = { x: 0, y: 0, rotation: 0, scaleX: 1, scaleY: 1 };

/** One animated property of one component. */
type Channel = {
  readonly objectId: number;
  readonly property: number;
  readonly times: Times<number>;
};
type Animation = {
  readonly name: string;
  readonly duration: number;
  readonly loops: boolean;
  /**
   * Same as a channel, but with the times already turned into keys, so `write` only has to copy
   * them out.
   */
  readonly channels: readonly (Omit<Channel, 'times'> & { readonly keys: readonly Key[] })[];
};

export class Timelines {
  readonly #artboard: Artboard;
  /**
   * From an ease, as JSON, to its interpolator's id. Layers and keys with equal eases thus share
   * one object, as long as the properties are in the same order.
   */
  readonly #eases = new Map<string, number>();
  /**
   * In the order of the `prepare` calls. The state machine finds an animation by its position,
   * adding up the timelines of the layers before it, so layers must be prepared in the character's
   * order.
   */
  readonly #animations: Animation[] = [];

  constructor(artboard: Artboard) {
    this.#artboard = artboard;
  }

  /** Every timeline sets all that its layer can move. The rest would stay as in the last state. */
  prepare(layer: Layer): void {
    for (const [name, { seconds, tracks = {}, outlines = {} }] of timelinesOf(layer)) {
      // Decides two things: `keysOf` gets the length of a loop but not of a shot, and `write` sets
      // `loopValue` to 1 or 0.
      const loops = Object.hasOwn(layer.loops, name);
      // The list comes from the whole layer, not from this timeline. If one timeline moves 'arm.x'
      // and another doesn't, the second gets undefined here and `#channelOf` fills in a single key
      // at rest.
      const channels = [
        ...tracksOf(layer).map((track) => this.#channelOf(track, layer.name, tracks[track.name])),
        ...outlinesOf(layer).flatMap((shape) => this.#channelsOf(shape, outlines[shape])),
      ].map(({ times, ...channel }) => ({
        ...channel,
        keys: keysOf(times, loops ? seconds : undefined),
      }));
      // Called only to place the interpolators now. When `write` asks for the same eases later, it
      // finds their ids in the map and adds nothing to the artboard.
      for (const { ease } of channels.flatMap(({ keys }) => keys)) if (ease) this.ease(ease);
      this.#animations.push({
        name: `${layer.name}: ${name}`,
        duration: frameAt(seconds),
        loops,
        channels,
      });
    }
  }

  /** The interpolator's id. All must be on the artboard before the first timeline is written. */
  ease(ease: Ease): number {
    const key = JSON.stringify(ease);
    const id = this.#eases.get(key) ?? this.#artboard.place('CubicEaseInterpolator', ease);
    this.#eases.set(key, id);
    return id;
  }

  write(file: RiveFile): void {
    for (const { name, duration, loops, channels } of this.#animations) {
      file.add('LinearAnimation', {
        name,
        fps: FRAMES_PER_SECOND,
        duration,
        loopValue: loops ? 1 : 0,
      });
      for (const { objectId, property, keys } of channels) {
        file.add('KeyedObject', { objectId });
        file.add('KeyedProperty', { propertyKey: property });
        for (const { second, value, ease } of keys) {
          // A key without an ease is linear and needs no interpolator.
          const curve = ease
            ? { interpolationType: CURVED, interpolatorId: this.ease(ease) }
            : { interpolationType: LINEAR };
          // Times are rounded to whole frames: 0.51 s is 30.6 frames and becomes 31. Keys less
          // than a frame apart can end up on the same one.
          file.add('KeyFrameDouble', { frame: frameAt(second), ...curve, value });
        }
      }
    }
  }

  #channelOf({ group, property }: Track, layer: string, times: Times<number> | undefined): Channel {
    const { hidden, pivot } = this.#artboard.group(group);
    if (isMovement(property)) {
      // A hidden group rests at scale 0, so it appears only in timelines that scale it up. Its
      // other properties rest as usual.
      const rest = hidden && property.startsWith('scale') ? 0 : REST[property];
      const inFile = property === 'rotation' ? radians : (value: number) => value;
      // Each layer has its own handle for the group, so layers that move the same group don't
      // overwrite each other's values.
      const objectId = this.#artboard.handle(group, layer);
      return {
        objectId,
        property: propertyKey('Node', property),
        times: change(times ?? { 0: rest }, inFile),
      };
    }
    if (property === 'grip') {
      // With no track the strength is 0, so the constraint doesn't pull the group.
      const objectId = this.#artboard.handle(group, 'grip');
      return {
        objectId,
        property: propertyKey('TranslationConstraint', 'strength'),
        times: times ?? { 0: 0 },
      };
    }
    // The target is given in the drawing's coordinates but written as a distance from the pivot.
    // With a pivot at x = 120, a `toX` of 150 becomes 30, and a missing track becomes 0.
    const [axis, rest] =
      property === 'toX' ? (['x', pivot[0]] as const) : (['y', pivot[1]] as const);
    const objectId = this.#artboard.handle(group, 'to');
    return {
      objectId,
      property: propertyKey('Node', axis),
      times: change(times ?? { 0: rest }, (value) => value - rest),
    };
  }

  #channelsOf(shape: string, times: Times<Outline> | undefined): Channel[] {
    const { vertices, outline, origin } = this.#artboard.outline(shape);
    return vertices.flatMap((objectId, i) => {
      // Picks this vertex out of the outline at every time. Without a redrawn outline the original
      // one is the only key, which keeps the shape as drawn. Points are matched by index, so a
      // redrawn outline needs the same points in the same order.
      const points = change(times ?? { 0: outline }, (drawn) => smoothPoint(drawn, i, shape));
      const channel = (
        name: 'x' | 'y' | 'rotation' | 'inDistance' | 'outDistance',
        read: (point: Smooth) => number,
      ) => ({
        objectId,
        property: propertyKey('CubicAsymmetricVertex', name),
        times: change(points, read),
      });
      // Positions are relative to the shape's origin, while the two handle lengths are written as
      // they are.
      return [
        channel('x', ([x]) => x - origin[0]),
        channel('y', ([, y]) => y - origin[1]),
        channel('rotation', ([, , direction]) => radians(direction)),
        channel('inDistance', ([, , , before]) => before),
        channel('outDistance', ([, , , , after]) => after),
      ];
    });
  }
}

const frameAt = (second: number) => Math.round(second * FRAMES_PER_SECOND);

function smoothPoint(outline: Outline, i: number, shape: string): Smooth {
  const point = outline[i];
  // Covers both an outline with too few points and a point that lacks a direction and handles,
  // since either would leave this vertex without values.
  if (!point || !isSmooth(point))
    throw new Error(`${shape} is redrawn without a smooth point ${i}`);
  return point;
}

/**
 * Keeps the times and changes only the values. JavaScript lists whole-number keys first, so 0, 0.5
 * and 1 come out as 0, 1, 0.5: don't rely on the order of the result.
 */
export const change = <From, To>(times: Times<From>, how: (value: From) => To): Times<To> =>
  Object.fromEntries(
    Object.entries(times).map(([second, value]: [string, From]) => [second, how(value)]),
  );

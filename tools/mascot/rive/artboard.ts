// Places a drawing on the artboard and remembers the ids of its movable parts.
//
// Every layer that moves a group gets an invisible node of its own around it. So layers add up
// (breathing, walking and nodding at once) instead of overwriting each other.
import type { Character, Group, Outline, Paint, Part, Place, Shape, Smooth } from './description';
import type { RiveFile, TypeName, Values } from './format';
import { bindGazes } from './inputs';
import type { Rig } from './rig';
import { weightsOf } from './skin';

const ROUND = 1;
/**
 * Scales multiply down the tree, so whatever hangs from such a node vanishes with it.
 */
const NO_SIZE = { scaleX: 0, scaleY: 0 };

/**
 * The node that parts hang from, and the artboard place where its own zero lies. Subtracting the
 * origin turns artboard places into positions relative to the node.
 */
type Frame = { readonly id: number; readonly origin: Place };
/**
 * Both lists run in step: `vertices[i]` is the id of the vertex made from `outline[i]`. The origin
 * is what was subtracted from its points.
 */
type Drawn = {
  readonly vertices: readonly number[];
  readonly outline: Outline;
  readonly origin: Place;
};

export const radians = (degrees: number): number => (degrees * Math.PI) / 180;

/**
 * A corner has two or three entries, a smooth point five, so the length tells them apart.
 */
export const isSmooth = (point: Outline[number]): point is Smooth => point.length === 5;

export class Artboard {
  readonly #file: RiveFile;
  readonly #groups = new Map<string, Group>();
  readonly #handles = new Map<string, number>();
  readonly #bones = new Map<string, number>();
  readonly #outlines = new Map<string, Drawn>();
  /**
   * The next free id. Objects added straight to the file don't raise it, so the artboard must be
   * the first thing placed and its components must all come through `place`.
   */
  #count = 0;

  constructor(file: RiveFile) {
    this.#file = file;
  }

  /** Adds a component. Its id is its index on the artboard, which itself has the id 0. */
  place<T extends TypeName>(type: T, values: Values<T>): number {
    this.#file.add(type, values);
    return this.#count++;
  }

  /**
   * The walk places the groups at once but only collects the shapes. So all bones exist before a
   * skin looks for them. With the parts A, a group of B and C, then D, the shapes are written as
   * D, C, B, A, which leaves D in front.
   */
  draw(character: Character, rig: Rig): void {
    const shapes: { shape: Shape; frame: Frame }[] = [];
    const collect = (parts: readonly Part[], frame: Frame) => {
      for (const part of parts) {
        if ('outline' in part) shapes.push({ shape: part, frame });
        else collect(part.parts, this.#placeGroup(part, frame, character, rig));
      }
    };
    collect(character.drawing, { id: 0, origin: [0, 0] });

    const ids = new Map<string, number>();
    const clipped: { id: number; within: string }[] = [];
    // The first shape in the file is in front of the others.
    for (const { shape, frame } of shapes.reverse()) {
      const id = this.#placeShape(shape, frame);
      if (shape.id) ids.set(shape.id, id);
      if (shape.within) clipped.push({ id, within: shape.within });
    }
    // Clips wait until all shapes have ids, since a shape may be clipped by one that is placed
    // after it.
    for (const { id, within } of clipped)
      this.place('ClippingShape', { parentId: id, sourceId: found(ids, within) });
  }

  group(id: string): Group {
    return found(this.#groups, id);
  }

  /** The node that carries a layer's movement of a group. `to` and `grip` move it elsewhere. */
  handle(group: string, layer: string): number {
    return found(this.#handles, `${group}/${layer}`);
  }

  outline(shape: string): Drawn {
    return found(this.#outlines, shape);
  }

  /**
   * Builds a chain of nodes: the outer one with the drawn position, then the gaze, then the
   * layers, each inside the one before. What the group contains hangs from the innermost, so it
   * gets all the movements.
   */
  #placeGroup(group: Group, frame: Frame, { inputs, gazes }: Character, rig: Rig): Frame {
    const { id, pivot, turned = 0, hidden } = group;
    const layers = rig.layersOf(id);
    // Each layer's node would start at scale 0, and one layer alone couldn't undo the zero of
    // another.
    if (hidden && layers.length > 1)
      throw new Error(`${id} is hidden, so only one layer can let it appear`);
    // A pivot at [120, 80] in a frame with the origin [100, 50] gives x 20 and y 30. The nodes
    // inside have no position of their own, so they rest on the pivot too. A hidden group without
    // layers gets its zero size here, otherwise its layer's node has it.
    const outer = this.place('Node', {
      parentId: frame.id,
      x: pivot[0] - frame.origin[0],
      y: pivot[1] - frame.origin[1],
      rotation: radians(turned),
      ...(hidden && layers.length === 0 ? NO_SIZE : {}),
    });
    this.#groups.set(id, group);

    let inner = outer;
    const handle = (layer: string, parentId: number, values: Values<'Node'> = {}) => {
      const handle = this.place('Node', { parentId, ...values });
      this.#handles.set(`${id}/${layer}`, handle);
      return handle;
    };
    if (gazes.some(({ groups }) => groups.includes(id))) {
      inner = handle('gaze', inner);
      bindGazes(this.#file, inputs, gazes, id);
    }
    for (const layer of layers) inner = handle(layer, inner, hidden && NO_SIZE);
    if (rig.isTaken(id)) {
      // The target hangs from the outer node, beside the chain, so the group's own layers don't
      // carry it along. With strength 0 the constraint has no effect until something raises it.
      const targetId = handle('to', outer);
      this.#handles.set(
        `${id}/grip`,
        this.place('TranslationConstraint', { parentId: inner, targetId, strength: 0 }),
      );
    }
    // At the end of the chain, so that a bent outline follows the gaze and all layers of the
    // group.
    this.#bones.set(id, this.place('RootBone', { parentId: inner }));
    return { id: inner, origin: pivot };
  }

  #placeShape(shape: Shape, frame: Frame): number {
    const id = this.place('Shape', { parentId: frame.id });
    const path = this.place('PointsPath', { parentId: id, isClosed: !shape.open });
    // A shape that bends has artboard coordinates, since it follows its bones and not its group.
    const origin: Place = shape.bends ? [0, 0] : frame.origin;
    const vertices = shape.outline.map((point) =>
      this.#placeVertex(point, path, origin, shape.bends),
    );
    if (shape.id) this.#outlines.set(shape.id, { vertices, outline: shape.outline, origin });
    if (shape.bends) this.#placeSkin(path, shape.bends);
    if (shape.line) {
      const [paint, thickness] = shape.line;
      this.#placePaint(
        paint,
        this.place('Stroke', { parentId: id, thickness, cap: ROUND, join: ROUND }),
        frame.origin,
      );
    }
    if (shape.fill)
      this.#placePaint(shape.fill, this.place('Fill', { parentId: id }), frame.origin);
    return id;
  }

  #placeVertex(
    point: Outline[number],
    parentId: number,
    origin: Place,
    bends: Shape['bends'],
  ): number {
    const [x, y] = [point[0] - origin[0], point[1] - origin[1]];
    // A corner without a radius passes undefined here, and the file then leaves that property out.
    if (!isSmooth(point)) return this.place('StraightVertex', { parentId, x, y, radius: point[2] });
    const [, , direction, inDistance, outDistance] = point;
    const rotation = radians(direction);
    const id = this.place('CubicAsymmetricVertex', {
      parentId,
      x,
      y,
      rotation,
      inDistance,
      outDistance,
    });
    if (bends) this.place('CubicWeight', { parentId: id, ...weightsOf([x, y], bends) });
    return id;
  }

  #placeSkin(path: number, bends: NonNullable<Shape['bends']>): void {
    const skin = this.place('Skin', { parentId: path });
    for (const [group] of bends) {
      const [tx, ty] = this.group(group).pivot;
      this.place('Tendon', { parentId: skin, boneId: found(this.#bones, group), tx, ty });
    }
  }

  #placePaint(paint: Paint, parentId: number, [x, y]: Place): void {
    if (typeof paint === 'string') {
      this.place('SolidColor', { parentId, colorValue: paint });
      return;
    }
    const { from, to, colors } = paint;
    const way = { startX: from[0] - x, startY: from[1] - y, endX: to[0] - x, endY: to[1] - y };
    const gradient = this.place('LinearGradient', { parentId, ...way });
    for (const [i, colorValue] of colors.entries()) {
      // The colours are spread evenly: three of them sit at 0, 0.5 and 1.
      this.place('GradientStop', {
        parentId: gradient,
        colorValue,
        position: i / (colors.length - 1),
      });
    }
  }
}

/**
 * Stops the build at a misspelled id. Only undefined counts as missing, because 0 is a valid id.
 */
function found<Value>(map: ReadonlyMap<string, Value>, key: string): Value {
  const value = map.get(key);
  if (value === undefined) throw new Error(`The drawing has no ${key}`);
  return value;
}

// Writes .riv files: a flat list of objects, each a type key, then (property key, value)*, then 0.
// FORMAT.md explains the format and where the numbers come from.

type Kind = 'uint' | 'bool' | 'float' | 'color' | 'text' | 'ids';
/**
 * The key is the number written to the file, the kind decides how the value is encoded.
 */
type Property = readonly [key: number, kind: Kind];

/**
 * Spread into the types that share these properties, so a shared property has the same key in all
 * of them.
 */
const component = { name: [4, 'text'], parentId: [5, 'uint'] } as const;
const node = {
  ...component,
  x: [13, 'float'],
  y: [14, 'float'],
  rotation: [15, 'float'],
  scaleX: [16, 'float'],
  scaleY: [17, 'float'],
} as const;
const converter = { name: [662, 'text'] } as const;
const viewModelPart = { name: [557, 'text'] } as const;
const viewModelValue = { viewModelPropertyId: [554, 'uint'] } as const;

/**
 * Each entry holds the key of the type, then its properties by name. `as const` keeps the exact
 * kinds, from which `Values` derives what a caller may pass, and `satisfies` checks the form
 * without widening them.
 */
const TYPES = {
  Backboard: [23, {}],
  DataEnumCustom: [438, { name: [572, 'text'] }],
  DataEnumValue: [445, { key: [578, 'text'] }],
  DataConverterRangeMapper: [
    519,
    {
      ...converter,
      flags: [715, 'uint'],
      minInput: [716, 'float'],
      maxInput: [717, 'float'],
      minOutput: [718, 'float'],
      maxOutput: [719, 'float'],
    },
  ],
  DataConverterInterpolator: [
    534,
    {
      ...converter,
      duration: [756, 'float'],
      interpolationType: [757, 'uint'],
      interpolatorId: [758, 'uint'],
    },
  ],
  DataConverterGroup: [499, converter],
  DataConverterGroupItem: [498, { converterId: [679, 'uint'] }],

  ViewModel: [435, viewModelPart],
  ViewModelPropertyNumber: [431, viewModelPart],
  ViewModelPropertyTrigger: [502, viewModelPart],
  ViewModelPropertyEnumCustom: [439, { ...viewModelPart, enumId: [574, 'uint'] }],
  ViewModelInstance: [437, { name: [4, 'text'], viewModelId: [566, 'uint'] }],
  ViewModelInstanceNumber: [442, { ...viewModelValue, propertyValue: [575, 'float'] }],
  ViewModelInstanceTrigger: [501, viewModelValue],
  ViewModelInstanceEnum: [432, { ...viewModelValue, propertyValue: [560, 'uint'] }],

  Artboard: [
    1,
    {
      name: [4, 'text'],
      width: [7, 'float'],
      height: [8, 'float'],
      clip: [196, 'bool'],
      defaultStateMachineId: [236, 'uint'],
      viewModelId: [583, 'uint'],
    },
  ],
  Node: [2, node],
  Shape: [3, node],
  Ellipse: [4, { ...node, width: [20, 'float'], height: [21, 'float'] }],
  PointsPath: [16, { ...node, isClosed: [32, 'bool'] }],
  StraightVertex: [5, { ...component, x: [24, 'float'], y: [25, 'float'], radius: [26, 'float'] }],
  CubicAsymmetricVertex: [
    34,
    {
      ...component,
      x: [24, 'float'],
      y: [25, 'float'],
      rotation: [79, 'float'],
      inDistance: [80, 'float'],
      outDistance: [81, 'float'],
    },
  ],
  ClippingShape: [42, { ...component, sourceId: [92, 'uint'] }],
  TranslationConstraint: [87, { ...component, targetId: [173, 'uint'], strength: [172, 'float'] }],

  RootBone: [41, component],
  Skin: [43, component],
  Tendon: [44, { ...component, boneId: [95, 'uint'], tx: [100, 'float'], ty: [101, 'float'] }],
  CubicWeight: [
    46,
    {
      ...component,
      values: [102, 'uint'],
      indices: [103, 'uint'],
      inValues: [110, 'uint'],
      inIndices: [111, 'uint'],
      outValues: [112, 'uint'],
      outIndices: [113, 'uint'],
    },
  ],

  Fill: [20, component],
  Stroke: [24, { ...component, thickness: [47, 'float'], cap: [48, 'uint'], join: [49, 'uint'] }],
  SolidColor: [18, { ...component, colorValue: [37, 'color'] }],
  LinearGradient: [
    22,
    {
      ...component,
      startX: [42, 'float'],
      startY: [33, 'float'],
      endX: [34, 'float'],
      endY: [35, 'float'],
    },
  ],
  GradientStop: [19, { ...component, colorValue: [38, 'color'], position: [39, 'float'] }],
  CubicEaseInterpolator: [
    28,
    { x1: [63, 'float'], y1: [64, 'float'], x2: [65, 'float'], y2: [66, 'float'] },
  ],

  LinearAnimation: [
    31,
    { name: [55, 'text'], fps: [56, 'uint'], duration: [57, 'uint'], loopValue: [59, 'uint'] },
  ],
  KeyedObject: [25, { objectId: [51, 'uint'] }],
  KeyedProperty: [26, { propertyKey: [53, 'uint'] }],
  KeyFrameDouble: [
    30,
    {
      frame: [67, 'uint'],
      interpolationType: [68, 'uint'],
      interpolatorId: [69, 'uint'],
      value: [70, 'float'],
    },
  ],

  StateMachine: [53, { name: [55, 'text'] }],
  StateMachineLayer: [57, { name: [138, 'text'] }],
  EntryState: [63, {}],
  AnyState: [62, {}],
  ExitState: [64, {}],
  AnimationState: [61, { animationId: [149, 'uint'] }],
  StateTransition: [
    65,
    {
      stateToId: [151, 'uint'],
      flags: [152, 'uint'],
      duration: [158, 'uint'],
      exitTime: [160, 'uint'],
      interpolationType: [349, 'uint'],
      interpolatorId: [350, 'uint'],
    },
  ],
  TransitionViewModelCondition: [482, { opValue: [650, 'uint'] }],
  TransitionPropertyViewModelComparator: [479, {}],
  TransitionValueEnumComparator: [485, { value: [653, 'uint'] }],
  TransitionValueTriggerComparator: [505, {}],
  BindablePropertyEnum: [474, { propertyValue: [637, 'uint'] }],
  BindablePropertyTrigger: [503, { propertyValue: [686, 'uint'] }],
  DataBindContext: [
    447,
    { propertyKey: [586, 'uint'], converterId: [660, 'uint'], sourcePathIds: [588, 'ids'] },
  ],
} as const satisfies Record<string, readonly [key: number, properties: Record<string, Property>]>;

/**
 * What a caller passes for each kind. Colours are hex strings and become numbers only when they
 * are encoded.
 */
type Value = {
  uint: number;
  bool: boolean;
  float: number;
  color: string;
  text: string;
  ids: readonly number[];
};
type PropertiesOf<T extends TypeName> = (typeof TYPES)[T][1];

export type TypeName = keyof typeof TYPES;
/**
 * All properties are optional, and undefined is allowed explicitly, so a caller can hand on a
 * value that may be missing without checking it first.
 */
export type Values<T extends TypeName> = {
  readonly [P in keyof PropertiesOf<T>]?: PropertiesOf<T>[P] extends readonly [
    number,
    infer K extends Kind,
  ]
    ? Value[K] | undefined
    : never;
};

/** A property's key in the file: `propertyKey('Node', 'x')` is 13. */
export function propertyKey<T extends TypeName>(
  type: T,
  name: keyof PropertiesOf<T> & string,
): number {
  // The wider type allows a lookup by any name, which is why a missing property is checked for at
  // run time.
  const properties: Record<string, Property> = TYPES[type][1];
  const property = properties[name];
  if (!property) throw new Error(`${type} has no property ${name}`);
  return property[0];
}

/**
 * Seven bits a byte, lowest first, with the top bit set while more bytes follow: 300 becomes 172,
 * 2. A 0 still takes one byte.
 */
function varuint(value: number): number[] {
  if (!Number.isInteger(value) || value < 0)
    throw new Error(`${value} is not a whole number from 0 on`);
  const bytes: number[] = [];
  let rest = value;
  // Divides instead of shifting, since bit operators would cut the rest to 32 bits.
  for (; rest > 127; rest = Math.floor(rest / 128)) bytes.push((rest % 128) | 128);
  return [...bytes, rest];
}

function fourBytes(write: (view: DataView) => void): Uint8Array {
  const bytes = new Uint8Array(4);
  write(new DataView(bytes.buffer));
  return bytes;
}

/**
 * Puts the length in front, in bytes and not in letters: the six Cyrillic letters of 'Тамиро'
 * count as 12.
 */
const counted = (bytes: ArrayLike<number>) => [...varuint(bytes.length), ...Array.from(bytes)];

/** '#rrggbb' or '#rrggbbaa' as 0xAARRGGBB. */
const argb = (hex: string) => Number.parseInt((hex.slice(7) || 'ff') + hex.slice(1, 7), 16);

/**
 * The mapped type ties each encoder to the value of its kind, so a new kind doesn't compile until
 * it has one here.
 */
const encode: { [K in Kind]: (value: Value[K]) => ArrayLike<number> } = {
  uint: varuint,
  bool: (value) => [value ? 1 : 0],
  float: (value) => fourBytes((view) => view.setFloat32(0, value, true)),
  // The lowest byte goes first: '#ff8000' is 0xFFFF8000 and is written as 00 80 FF FF.
  color: (value) => fourBytes((view) => view.setUint32(0, argb(value), true)),
  text: (value) => counted(new TextEncoder().encode(value)),
  // The count is that of the bytes, not of the ids: [1, 300] becomes 3, 1, 172, 2.
  ids: (value) => counted(value.flatMap(varuint)),
};

// Written to the table of contents: how to skip the value of a property that a reader doesn't know.
const SKIPPED_AS: Record<Kind, number> = { uint: 0, bool: 0, text: 1, ids: 1, float: 2, color: 3 };

/** Collects objects in file order and writes them as one .riv file. */
export class RiveFile {
  /**
   * The objects as they will stand in the file. They are kept apart because the table of contents
   * comes before them and is complete only after the last `add`.
   */
  readonly #body: number[] = [];
  /**
   * Kinds by property key, only for properties that were really written. A key used by several
   * types is listed once.
   */
  readonly #kinds = new Map<number, Kind>();

  /**
   * Writes one object at the end of the body, so the order of the calls is the order in the file.
   * `add('Shape', { parentId: 2 })` appends 3, 5, 2, 0: the type, the property key, its value and
   * the end.
   */
  add<T extends TypeName>(type: T, values: Values<T> = {}): void {
    const [typeKey, properties]: readonly [number, Record<string, Property>] = TYPES[type];
    this.#body.push(...varuint(typeKey));
    for (const [name, value] of Object.entries(values)) {
      const property = properties[name];
      // Only undefined is left out. A 0 or false is written like any other value.
      if (value === undefined || !property) continue;
      const [key, kind] = property;
      // TypeScript can't link the kind to the type of the value here. The signature of `add` has
      // already checked the pair.
      const write = encode[kind] as (value: unknown) => ArrayLike<number>;
      this.#kinds.set(key, kind);
      this.#body.push(...varuint(key), ...Array.from(write(value)));
    }
    // Ends the list of properties. An object without values, such as Backboard, still needs it.
    this.#body.push(0);
  }

  /**
   * Puts the header, the table of contents and the body together. It changes nothing in the
   * object, so it can be called again after more objects are added.
   */
  bytes(): Uint8Array {
    const kinds = [...this.#kinds];
    // The keys end with a 0, and their kinds follow in the same order, so both have to come from
    // the same list.
    const contents = [...kinds.flatMap(([key]) => varuint(key)), 0];
    for (let i = 0; i < kinds.length; i += 4) {
      // Each 32-bit word contains four kinds of two bits. Its other 24 bits stay empty.
      const word = kinds
        .slice(i, i + 4)
        .reduce((bits, [, kind], place) => bits | (SKIPPED_AS[kind] << (place * 2)), 0);
      // Four kinds fill exactly the lowest byte, which comes first. For uint, float, color and
      // text that is 0 + 8 + 48 + 64 = 120. A last group of fewer than four still takes a whole
      // word.
      contents.push(word, 0, 0, 0);
    }
    // These are varuints too, but below 128 a number is its own single byte.
    const [major, minor, fileId] = [7, 0, 0];
    return Uint8Array.from([
      ...new TextEncoder().encode('RIVE'),
      major,
      minor,
      fileId,
      ...contents,
      ...this.#body,
    ]);
  }
}

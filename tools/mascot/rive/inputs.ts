// The inputs of the animation: a view model, and the converters that turn a gaze into a movement.
import type { Gaze, Inputs } from './description';
import { propertyKey, type RiveFile } from './format';

const CURVED = 2;
const HOLD_BOTH_ENDS = 1 | 2;

const enumsOf = (inputs: Inputs) =>
  Object.entries(inputs).flatMap(([name, input]) =>
    typeof input === 'object' ? [{ name, values: input }] : [],
  );

/** The path to an input for data binding: view model 0, then the input's index. */
export const pathTo = (inputs: Inputs, name: string) => [0, Object.keys(inputs).indexOf(name)];

export function addInputs(
  file: RiveFile,
  name: string,
  inputs: Inputs,
  gazes: readonly Gaze[],
): void {
  const enums = enumsOf(inputs);
  for (const { name, values } of enums) {
    file.add('DataEnumCustom', { name });
    for (const key of values) file.add('DataEnumValue', { key });
  }
  addConverters(file, gazes);

  file.add('ViewModel', { name });
  for (const [name, input] of Object.entries(inputs)) {
    if (typeof input === 'object')
      file.add('ViewModelPropertyEnumCustom', {
        name,
        enumId: enums.findIndex((known) => known.name === name),
      });
    else
      file.add(input === 'trigger' ? 'ViewModelPropertyTrigger' : 'ViewModelPropertyNumber', {
        name,
      });
  }
  file.add('ViewModelInstance', { name: 'Default', viewModelId: 0 });
  for (const [viewModelPropertyId, input] of Object.values(inputs).entries()) {
    if (typeof input === 'object')
      file.add('ViewModelInstanceEnum', { viewModelPropertyId, propertyValue: 0 });
    else if (input === 'trigger') file.add('ViewModelInstanceTrigger', { viewModelPropertyId });
    else file.add('ViewModelInstanceNumber', { viewModelPropertyId, propertyValue: input });
  }
}

// Three converters for each gaze: the range, the smoothing, and the group that applies both.
function addConverters(file: RiveFile, gazes: readonly Gaze[]): void {
  file.add('CubicEaseInterpolator', { x1: 0.2, y1: 0.6, x2: 0.3, y2: 1 });
  for (const [i, { input, reach, seconds }] of gazes.entries()) {
    const range = { minInput: -1, maxInput: 1, minOutput: -reach, maxOutput: reach };
    file.add('DataConverterRangeMapper', {
      name: `${input} to ${reach}`,
      flags: HOLD_BOTH_ENDS,
      ...range,
    });
    file.add('DataConverterInterpolator', {
      name: `in ${seconds} s`,
      duration: seconds,
      interpolationType: CURVED,
      interpolatorId: 0,
    });
    file.add('DataConverterGroup', { name: `${input} ${i}` });
    file.add('DataConverterGroupItem', { converterId: i * 3 });
    file.add('DataConverterGroupItem', { converterId: i * 3 + 1 });
  }
}

/** Binds the last written object to the gazes that move `group`. */
export function bindGazes(
  file: RiveFile,
  inputs: Inputs,
  gazes: readonly Gaze[],
  group: string,
): void {
  for (const [i, { input, groups, property }] of gazes.entries()) {
    if (!groups.includes(group)) continue;
    file.add('DataBindContext', {
      propertyKey: propertyKey('Node', property),
      converterId: i * 3 + 2,
      sourcePathIds: pathTo(inputs, input),
    });
  }
}

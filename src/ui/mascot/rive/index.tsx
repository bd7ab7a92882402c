import {
  Alignment,
  Fit,
  type RiveFile,
  RiveFileFactory,
  RiveView,
  useViewModelInstance,
  type ViewModelInstance,
} from '@rive-app/react-native';
import animation from '../../../../public/rive/tamiro-mascot.riv';
import { ARTBOARD, type RiveRuntime, STATE_MACHINE } from './runtime';

export const rive: RiveRuntime<RiveFile, ViewModelInstance> = {
  load: () => RiveFileFactory.fromSource(animation, undefined),

  useInputs(file) {
    const { instance, isLoading } = useViewModelInstance(file, {
      async: true,
      artboardName: ARTBOARD,
    });
    return { inputs: instance ?? undefined, hasFailed: !isLoading && !instance };
  },

  choose: (inputs, name, value) => inputs.enumProperty(name)?.set(value),
  turn: (inputs, name, value) => inputs.numberProperty(name)?.set(value),
  fire: (inputs, trigger) => inputs.triggerProperty(trigger)?.trigger(),

  View: ({ file, inputs, size, onDrawn, onError }) => (
    <RiveView
      file={file}
      artboardName={ARTBOARD}
      stateMachineName={STATE_MACHINE}
      dataBind={inputs}
      autoPlay
      fit={Fit.Contain}
      alignment={Alignment.Center}
      hybridRef={{ f: (view) => view.awaitViewReady().then(onDrawn, onError) }}
      onError={onError}
      style={{ position: 'absolute', left: 0, top: 0, width: size, height: size }}
    />
  ),
};

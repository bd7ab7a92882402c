/*
 * Plays the mascot through the native Rive player, behind the shared runtime contract. The loaded
 * file gives a view model instance, and the view binds that instance to its player, so values
 * written to the instance reach the drawing.
 */
import {
  Alignment,
  Fit,
  type RiveFile,
  RiveFileFactory,
  RiveView,
  type RiveViewRef,
  useViewModelInstance,
  type ViewModelInstance,
} from '@rive-app/react-native';
import { useRef } from 'react';
import animation from '../../../../public/rive/tamiro-mascot.riv';
import { useOnChange } from '../../useOnChange';
import { ARTBOARD, type RiveRuntime, STATE_MACHINE } from './runtime';

export const rive: RiveRuntime<RiveFile, ViewModelInstance> = {
  load: () => RiveFileFactory.fromSource(animation, undefined),

  useInputs(file) {
    const { instance, isLoading } = useViewModelInstance(file, {
      async: true,
      artboardName: ARTBOARD,
    });
    // A missing instance counts as a failure only once loading is over; until then the caller just
    // waits.
    return { inputs: instance ?? undefined, hasFailed: !isLoading && !instance };
  },

  choose: (inputs, name, value) => inputs.enumProperty(name)?.set(value),
  turn: (inputs, name, value) => inputs.numberProperty(name)?.set(value),
  fire: (inputs, trigger) => inputs.triggerProperty(trigger)?.trigger(),

  View({ file, inputs, size, paused, onDrawn, onError }) {
    const player = useRef<RiveViewRef>(null);
    // Pausing and playing return promises here, so a rejection goes to onError. Before `take` has
    // run the ref is null, and a change reaches no player.
    useOnChange(paused, () =>
      (paused ? player.current?.pause() : player.current?.play())?.catch(onError),
    );

    const take = (view: RiveViewRef) => {
      player.current = view;
      view.awaitViewReady().then(onDrawn, onError);
    };

    return (
      <RiveView
        file={file}
        artboardName={ARTBOARD}
        stateMachineName={STATE_MACHINE}
        dataBind={inputs}
        autoPlay
        fit={Fit.Contain}
        alignment={Alignment.Center}
        hybridRef={{ f: take }}
        onError={onError}
        style={{ position: 'absolute', left: 0, top: 0, width: size, height: size }}
      />
    );
  },
};

/*
 * Plays the mascot on a canvas with Rive's web runtime, behind the same contract as the native
 * player. The loaded file gives a view model instance, and the view creates a player for its
 * canvas and binds the instance once the player has loaded. From then on moods, looks and triggers
 * are written to the instance, while pausing and resizing act on the player held in a ref.
 */
import {
  Alignment,
  Fit,
  Layout,
  Rive,
  RiveFile,
  RuntimeLoader,
  type ViewModelInstance,
} from '@rive-app/canvas';
import runtime from '@rive-app/canvas/rive.wasm';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { useOnChange } from '../../useOnChange';
import { ARTBOARD, type RiveRuntime, STATE_MACHINE } from './runtime';

// The runtime comes from the app's own server, without a CDN as the fallback.
RuntimeLoader.setWasmUrl(runtime);
RuntimeLoader.setWasmFallbackUrl(null);

export const rive: RiveRuntime<RiveFile, ViewModelInstance> = {
  async load() {
    const file = new RiveFile({ src: '/rive/tamiro-mascot.riv', enableRiveAssetCDN: false });
    await file.init();
    // The file is reference-counted: this reference keeps it after the last mascot has unmounted.
    file.getInstance();
    return file;
  },

  useInputs(file) {
    const [inputs, setInputs] = useState<ViewModelInstance>();
    const [hasFailed, setFailed] = useState(false);
    useEffect(() => {
      if (!file) return;
      const instance = file.viewModelByName(ARTBOARD)?.defaultInstance();
      // A file without this view model or its default instance is reported as a failure, which
      // lets the caller switch to the fallback picture.
      if (instance) setInputs(instance);
      else setFailed(true);
    }, [file]);
    return { inputs, hasFailed };
  },

  choose(inputs, name, value) {
    const choice = inputs.enum(name);
    if (choice) choice.value = value;
  },
  turn(inputs, name, value) {
    const number = inputs.number(name);
    if (number) number.value = value;
  },
  fire: (inputs, trigger) => inputs.trigger(trigger)?.trigger(),

  View({ file, inputs, size, paused, onDrawn, onError }) {
    const canvas = useRef<HTMLCanvasElement>(null);
    const player = useRef<Rive>(null);
    // Effect events call the latest callbacks without being dependencies, so a new function from
    // the parent doesn't rebuild the player.
    const drawn = useEffectEvent(onDrawn);
    const fail = useEffectEvent(onError);

    useEffect(() => {
      if (!canvas.current) return;
      const started = new Rive({
        canvas: canvas.current,
        riveFile: file,
        artboard: ARTBOARD,
        stateMachine: STATE_MACHINE,
        autoplay: true,
        layout: new Layout({ fit: Fit.Contain, alignment: Alignment.Center }),
        shouldDisableRiveListeners: true,
        shouldDisableGamepad: true,
        onLoad: () => {
          started.bindViewModelInstance(inputs);
          drawn();
        },
        onLoadError: () => fail(),
      });
      player.current = started;
      return () => started.cleanup();
    }, [file, inputs]);

    useOnChange(paused, () => (paused ? player.current?.pause() : player.current?.play()));

    // The canvas is sized in device pixels and styled in layout units: size 100 at a ratio of 1.5
    // gives 150 by 150 pixels shown at 100.
    const pixels = Math.round(size * window.devicePixelRatio);
    useLayoutEffect(() => {
      if (pixels <= 0) return;
      // On mount the ref is still empty, because layout effects run before the effect that creates
      // the player. The calls matter for later size changes, and they redraw before the browser
      // paints.
      player.current?.resizeToCanvas();
      // Resizing clears the canvas, and a paused player wouldn't redraw it.
      player.current?.drawFrame();
    }, [pixels]);

    return (
      <canvas
        ref={canvas}
        width={pixels}
        height={pixels}
        style={{ position: 'absolute', left: 0, top: 0, width: size, height: size }}
      />
    );
  },
};

// Plays a .riv file in headless Chromium, frame by frame, without waiting for a clock.
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { type Browser, chromium, type Page } from '@playwright/test';
import type * as RiveCanvas from '@rive-app/canvas';
import { provideChromium } from '../../commands/chromium';

const RUNTIME = 'node_modules/@rive-app/canvas';
const ORIGIN = 'http://player.test/';
const FRAMES_PER_SECOND = 60;

/** The inputs to set at each second: an enum's value, a number, or `true` to fire a trigger. */
export type Score = readonly {
  readonly at: number;
  readonly set: Readonly<Record<string, string | number | true>>;
}[];

/** A square part of the frame, in fractions of its side. */
export type Crop = { readonly left: number; readonly top: number; readonly side: number };

export type Shot = {
  readonly seconds: readonly number[];
  readonly size: number;
  readonly score?: Score;
  readonly crop?: Crop;
  readonly background?: string;
  /** Drawn all in white, with holes where the drawing is dark. */
  readonly silhouette?: boolean;
  readonly type?: 'image/png' | 'image/webp';
};

export class Player {
  readonly #browser: Browser;
  readonly #page: Page;

  private constructor(browser: Browser, page: Page) {
    this.#browser = browser;
    this.#page = page;
  }

  static async open(animation: Uint8Array): Promise<Player> {
    const browser = await chromium.launch({
      executablePath: await provideChromium(),
      args: ['--no-sandbox', '--disable-gpu'],
    });
    const page = await browser.newPage();
    // tsx wraps inner functions in a helper of this name, which the page lacks.
    await page.addInitScript('globalThis.__name = (inner) => inner');
    await page.route(`${ORIGIN}**`, async (route) => {
      const name = new URL(route.request().url()).pathname.slice(1);
      if (name === '')
        return route.fulfill({
          contentType: 'text/html',
          body: '<!doctype html><script src="rive.js"></script>',
        });
      if (name === 'animation') return route.fulfill({ body: Buffer.from(animation) });
      const contentType = name.endsWith('.wasm') ? 'application/wasm' : 'text/javascript';
      return route.fulfill({ contentType, body: await readFile(join(RUNTIME, name)) });
    });
    await page.goto(ORIGIN);
    return new Player(browser, page);
  }

  /** One picture for each of the seconds, as data URLs. */
  shoot(shot: Shot): Promise<string[]> {
    return this.#page.evaluate(playInPage, { shot, framesPerSecond: FRAMES_PER_SECOND });
  }

  /** An empty page, to lay out pictures. */
  newPage(): Promise<Page> {
    return this.#browser.newPage();
  }

  close(): Promise<void> {
    return this.#browser.close();
  }
}

// Runs in the page, so it can't use anything from this file.
async function playInPage({
  shot,
  framesPerSecond,
}: {
  shot: Shot;
  framesPerSecond: number;
}): Promise<string[]> {
  const { rive } = globalThis as unknown as { rive: typeof RiveCanvas };
  rive.RuntimeLoader.setWasmUrl('rive.wasm');
  const runtime = await rive.RuntimeLoader.awaitInstance();
  const file = await runtime.load(new Uint8Array(await (await fetch('animation')).arrayBuffer()));
  const artboard = file.defaultArtboard();
  const machine = new runtime.StateMachineInstance(artboard.stateMachineByIndex(0), artboard);
  const inputs = file.defaultArtboardViewModel(artboard).defaultInstance();
  machine.bindViewModelInstance(inputs);

  const {
    size,
    score = [],
    crop = { left: 0, top: 0, side: 1 },
    background,
    silhouette,
    type,
  } = shot;
  const scale = size / crop.side;
  const [minX, minY] = [-crop.left * scale, -crop.top * scale];
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = size;
  const renderer = runtime.makeRenderer(canvas);

  const photograph = (): string => {
    renderer.clear();
    renderer.save();
    renderer.align(
      runtime.Fit.contain,
      runtime.Alignment.center,
      { minX, minY, maxX: minX + scale, maxY: minY + scale },
      artboard.bounds,
    );
    artboard.draw(renderer);
    renderer.restore();
    runtime.resolveAnimationFrame();

    const print = document.createElement('canvas');
    print.width = print.height = size;
    const context = print.getContext('2d');
    if (!context) throw new Error('This browser cannot draw');
    context.drawImage(canvas, 0, 0);
    if (silhouette) {
      const picture = context.getImageData(0, 0, size, size);
      const { data } = picture;
      for (let i = 0; i < data.length; i += 4) {
        // Only his dark lines have little green in them.
        const light = Math.max(0, Math.min(1, ((data[i + 1] ?? 0) - 42) / 80));
        data.set([255, 255, 255, (data[i + 3] ?? 0) * light], i);
      }
      context.putImageData(picture, 0, 0);
    }
    if (background) {
      context.globalCompositeOperation = 'destination-over';
      context.fillStyle = background;
      context.fillRect(0, 0, size, size);
    }
    // Lossless, since these pictures are shown at a small size and would lose sharpness.
    return print.toDataURL(type, 1);
  };

  const frames = shot.seconds.map((second) => Math.round(second * framesPerSecond));
  const waiting = [...score];
  const pictures: string[] = [];
  for (let frame = 0; frame <= Math.max(...frames); frame++) {
    while (waiting[0] && waiting[0].at * framesPerSecond <= frame) {
      for (const [name, value] of Object.entries(waiting.shift()?.set ?? {})) {
        if (value === true) inputs.trigger(name).trigger();
        else if (typeof value === 'number') inputs.number(name).value = value;
        else inputs.enum(name).value = value;
      }
    }
    machine.advanceAndApply(frame === 0 ? 0 : 1 / framesPerSecond);
    for (const _ of frames.filter((wanted) => wanted === frame)) pictures.push(photograph());
  }
  return pictures;
}

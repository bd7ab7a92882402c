import { keepInCache } from './keepInCache';

/** Creates a photo's file in a browser, from a camera frame or a picture that is too large. */
export async function drawJpeg(
  source: CanvasImageSource,
  { width, height }: { width: number; height: number },
  quality: number,
): Promise<string> {
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext('2d');
  if (!context) throw new Error('не на чем рисовать');
  // JPEG has no transparency: dark letters would end up on black.
  context.fillStyle = 'white';
  context.fillRect(0, 0, width, height);
  context.imageSmoothingQuality = 'high';
  context.drawImage(source, 0, 0, width, height);
  return keepInCache(await canvas.convertToBlob({ type: 'image/jpeg', quality }));
}

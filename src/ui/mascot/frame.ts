// The animation has room around the figure, the still picture has none. Three numbers lay
// one exactly over the other: how large the picture is in the frame, and which of their
// lines meet. Both are centred from side to side.
const PICTURE_SIDE = 0.801;
const PICTURE_LINE = 0.493;
const FRAME_LINE = 0.555;

/** Shrinks a full still picture drawn as large as the animation's frame onto the figure in it. */
export function pngInRiveFrame(side: number) {
  const down = FRAME_LINE - PICTURE_LINE * PICTURE_SIDE - (1 - PICTURE_SIDE) / 2;
  return [{ translateY: side * down }, { scale: PICTURE_SIDE }];
}

/** Where an animation's frame goes, so that its figure covers a still picture of this size. */
export function riveFrameLike(size: number) {
  const side = size / PICTURE_SIDE;
  return { side, left: (size - side) / 2, top: PICTURE_LINE * size - FRAME_LINE * side };
}

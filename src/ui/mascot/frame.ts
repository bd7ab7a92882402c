// The animation has room around the figure, the still picture has none. These numbers align the
// two: the picture's size in the frame, and the height in each at which they meet. Both are centred
// horizontally.
const PICTURE_SIDE = 0.801;
const PICTURE_LINE = 0.493;
const FRAME_LINE = 0.555;

/** Scales and moves a full still picture of the frame's size onto the figure in the frame. */
export function pngInRiveFrame(side: number) {
  const down = FRAME_LINE - PICTURE_LINE * PICTURE_SIDE - (1 - PICTURE_SIDE) / 2;
  return [{ translateY: side * down }, { scale: PICTURE_SIDE }];
}

/** The animation frame whose figure covers a still picture of this size. */
export function riveFrameLike(size: number) {
  const side = size / PICTURE_SIDE;
  return { side, left: (size - side) / 2, top: PICTURE_LINE * size - FRAME_LINE * side };
}

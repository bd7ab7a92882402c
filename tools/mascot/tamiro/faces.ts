// The face for each mood and each move. A move's face may end before the move does.
import type { Timeline } from '../rive/description';
import { type Expression, expressions } from './face';
import { size } from './motion';
import { PAGE } from './writing';

/**
 * Sets the eyes and mouth for moods and moves, as timelines of outlines made by `expressions`. A
 * face that never changes needs a single key at 0, while blinking and writing repeat an expression
 * at two times to hold it between them. The exported tables are looked up by the name of a mood or
 * move, and the writing face takes its times from the same `PAGE` as the hands.
 */
const wears = (seconds: number, expression: Expression): Timeline => ({
  seconds,
  outlines: expressions({ 0: expression }),
});

/** The eyes close for a moment at each of the seconds in `at`. */
function blinks(seconds: number, open: Expression, at: readonly number[]): Timeline {
  const closed: Expression = { ...open, eyes: 'closed' };
  // A start of 2.3 gives closed eyes from 2.37 to 2.41 and open ones again at 2.53. The open key
  // at the start matters: without it the eyes would sink slowly from the previous key. Starts must
  // lie more than 0.23 apart.
  const times = at.map((start) => ({
    [start]: open,
    [start + 0.07]: closed,
    [start + 0.11]: closed,
    [start + 0.23]: open,
  }));
  // A blink at 0 replaces the first key with the same expression, so nothing changes there.
  return { seconds, outlines: expressions(Object.assign({ 0: open }, ...times)) };
}

// His tongue shows while he writes, and he smiles after a finished page.
function writes(): Timeline {
  const busy: Expression = { eyes: 'focused', mouth: 'small' };
  const content: Expression = { eyes: 'open', mouth: 'smile' };
  // The tongue is gone 0.15 after the page is done, just before the smile is complete at 0.2.
  return {
    seconds: PAGE.seconds,
    tracks: size('tongue', {
      0: 1,
      [PAGE.done]: 1,
      [PAGE.done + 0.15]: 0,
      [PAGE.turned + 0.1]: 0,
      [PAGE.turned + 0.3]: 1,
    }),
    outlines: expressions({
      0: busy,
      [PAGE.done]: busy,
      [PAGE.done + 0.2]: content,
      [PAGE.turned]: content,
      [PAGE.turned + 0.2]: busy,
    }),
  };
}

/**
 * Idle, listening and thinking last a different time here than in moods.ts, 9.7 against 10.8 for
 * idle, so blinks keep falling on other moments of the movement.
 */
export const moodFaces: Record<string, Timeline> = {
  idle: blinks(9.7, { eyes: 'open', mouth: 'smile' }, [2.3, 6.1, 6.45]),
  listening: blinks(7.3, { eyes: 'wide', mouth: 'ajar' }, [3.1]),
  thinking: blinks(6.1, { eyes: 'open', mouth: 'musing' }, [2.05, 4.4]),
  writing: writes(),
  happy: wears(1, { eyes: 'beaming', mouth: 'laugh' }),
  still: wears(1, { eyes: 'open', mouth: 'smile' }),
  sleeping: {
    seconds: 5.2,
    outlines: expressions({
      0: { eyes: 'closed', mouth: 'tiny' },
      2.4: { eyes: 'closed', mouth: 'round' },
    }),
  },
};

const amazed: Expression = { eyes: 'wide', mouth: 'round' };
const delighted: Expression = { eyes: 'beaming', mouth: 'laugh' };

export const moveFaces: Record<string, Timeline> = {
  blink: blinks(0.3, { eyes: 'open', mouth: 'smile' }, [0]),
  wave: wears(1.5, { eyes: 'open', mouth: 'laugh' }),
  celebrate: wears(1.9, delighted),
  poke: wears(0.6, { eyes: 'squeezed', mouth: 'ajar' }),
  nod: wears(0.8, { eyes: 'closed', mouth: 'smile' }),
  catch: { seconds: 1.8, outlines: expressions({ 0: amazed, 0.7: amazed, 0.9: delighted }) },
  jump: {
    seconds: 0.85,
    outlines: expressions({
      0: { eyes: 'open', mouth: 'round' },
      0.2: { eyes: 'wide', mouth: 'laugh' },
    }),
  },
};

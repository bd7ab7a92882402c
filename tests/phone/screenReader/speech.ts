/** TalkBack at its usual speed. */
const LETTERS_A_SECOND = 12;

type Words = { text: string; from: number; until: number };

/** What a screen reader says aloud, one thing after the other, each for as long as it takes. */
export function speech() {
  let line: Words[] = [];

  return {
    say(text: string) {
      const from = Math.max(Date.now(), line.at(-1)?.until ?? 0);
      line.push({ text, from, until: from + (text.length / LETTERS_A_SECOND) * 1000 });
    },

    /** «Засчит…»: what isn't over by now, or hasn't begun, is never heard. */
    cutOff() {
      const now = Date.now();
      line = line.map((words) => {
        if (words.until <= now) return words;
        const letters = (Math.max(0, now - words.from) / 1000) * LETTERS_A_SECOND;
        return { ...words, text: `${words.text.slice(0, letters)}…`, until: now };
      });
    },

    /** Whoever presses has listened to the end. */
    finish() {
      const now = Date.now();
      line = line.map((words) => ({ ...words, until: Math.min(words.until, now) }));
    },

    isOver: () => (line.at(-1)?.until ?? 0) <= Date.now(),

    /** All that was heard since the last call, cut off or to its end. */
    take() {
      const now = Date.now();
      const heard = line.filter(({ until }) => until <= now);
      line = line.filter(({ until }) => until > now);
      return heard.map(({ text }) => text);
    },
  };
}

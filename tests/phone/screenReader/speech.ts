/** TalkBack's usual speed. */
const LETTERS_A_SECOND = 12;

type Words = { text: string; from: number; until: number };

/** What a screen reader says aloud: one text after another, each for as long as it takes. */
export function speech() {
  let line: Words[] = [];

  return {
    say(text: string) {
      const from = Math.max(Date.now(), line.at(-1)?.until ?? 0);
      line.push({ text, from, until: from + (text.length / LETTERS_A_SECOND) * 1000 });
    },

    /** «Засчит…»: a text that isn't finished by now is cut off, and later ones are never heard. */
    cutOff() {
      const now = Date.now();
      line = line.map((words) => {
        if (words.until <= now) return words;
        const letters = (Math.max(0, now - words.from) / 1000) * LETTERS_A_SECOND;
        return { ...words, text: `${words.text.slice(0, letters)}…`, until: now };
      });
    },

    /** A person who presses has listened to the end. */
    finish() {
      const now = Date.now();
      line = line.map((words) => ({ ...words, until: Math.min(words.until, now) }));
    },

    isOver: () => (line.at(-1)?.until ?? 0) <= Date.now(),

    /** Everything said since the last call, whether finished or cut off. */
    take() {
      const now = Date.now();
      const heard = line.filter(({ until }) => until <= now);
      line = line.filter(({ until }) => until > now);
      return heard.map(({ text }) => text);
    },
  };
}

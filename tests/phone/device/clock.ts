const Clock = Date;
let ahead = 0;
const now = () => Clock.now() + ahead;

/** Noon in Moscow. In the future, since the times of the service's entries only increase. */
function nextWednesday() {
  const day = new Clock();
  day.setUTCDate(day.getUTCDate() + 1 + ((9 - day.getUTCDay()) % 7));
  day.setUTCHours(9, 0, 0, 0);
  return day;
}

/**
 * Every walk begins at the same hour of the week. At night Тамиро has nothing to say, and around
 * midnight the phone and the family have different dates.
 */
export const clock = {
  reset: () => {
    const start = nextWednesday();
    ahead = start.getTime() - Clock.now();
    return start.toISOString();
  },
  forward: (ms: number) => {
    ahead += ms;
  },
};

globalThis.Date = new Proxy(Clock, {
  construct: (_, given, target) => Reflect.construct(Clock, given.length ? given : [now()], target),
  get: (_, name) => (name === 'now' ? now : Reflect.get(Clock, name)),
});

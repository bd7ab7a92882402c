/** `start` is counted in hours from the last day of February, so Monday, 3 March, is 72 to 95. */
export type Look = { start: number; title: string; note: string; people: string };

export type Lesson = {
  /** What it has in common with the lessons around it, on its day of the timetable. */
  usual: Look;
  /** What was changed by hand in this one alone. */
  own: Partial<Look>;
  fate: 'takes place' | 'cancelled' | 'deleted';
  /** «Не повторять» was chosen for it. */
  isAlone?: boolean;
};

type Weekdays = readonly number[];

export const lookOf = ({ usual, own }: Lesson): Look => ({ ...usual, ...own });
export const dayOf = ({ start }: { start: number }) => Math.floor(start / 24);
export const hourOf = ({ start }: { start: number }) => start % 24;
export const startAt = (day: number, hour: number) => ({ start: day * 24 + hour });
/** 0 is Sunday. */
const isOn = (weekdays: Weekdays, day: number) => weekdays.includes((day + 5) % 7);
/** 0 is Monday. */
const weekdayOf = (day: number) => (day + 4) % 7;
/** This day, if it is on one of the weekdays, or else the next one that is. */
export const firstDayOn = (weekdays: Weekdays, day: number): number =>
  isOn(weekdays, day) ? day : firstDayOn(weekdays, day + 1);

/** What a family expects of its weekly lessons, whatever the service does. */
export function weeklyLessons(first: Look, weekdays: Weekdays, end: number) {
  const timetable = { from: dayOf(first), weekdays, end };
  let lessons: Lesson[] = [{ usual: first, own: {}, fate: 'takes place' }];
  const inCalendar = () => lessons.filter(({ fate }) => fate !== 'deleted');

  const followingOf = (lesson: Lesson) =>
    inCalendar().filter((one) => !one.isAlone && lookOf(one).start > lookOf(lesson).start);

  /** «Только это занятие». What is as usual isn't its own. */
  function changeOne(lesson: Lesson, change: Partial<Look>) {
    const own = Object.entries({ ...lesson.own, ...change });
    lesson.own = Object.fromEntries(
      own.filter(([field, value]) => lesson.usual[field as keyof Look] !== value),
    );
  }

  /** «Это и следующие». A new hour is for each one's own day, and what was changed by hand stays. */
  function changeFollowing(lesson: Lesson, change: Partial<Look>) {
    for (const one of [lesson, ...followingOf(lesson)]) {
      const changed = { ...one.usual, ...change };
      one.usual = { ...changed, ...startAt(dayOf(one.usual), hourOf(changed)) };
      changeOne(one, one === lesson ? change : {});
    }
  }

  /**
   * «Повтор», for a lesson and all that follow. `change` is a new day and hour, if the form has them.
   * On other weekdays, lessons stay in their week, keep what was changed by hand, and stay cancelled
   * or deleted.
   */
  function changeRepeat(lesson: Lesson, next: Weekdays, end: number, change: Partial<Look>) {
    const { weekdays: old, end: oldEnd } = timetable;
    const isSame = `${old}` === `${next}`;
    const isNew = !old.some((weekday) => next.includes(weekday));
    const from = dayOf(lesson.usual);
    (isNew ? changeFollowing : changeOne)(lesson, change);
    // If its weekday is given up, the lesson goes to the next new one. If all are given up, the other
    // lessons go along.
    const to = isSame || isOn(next, from) ? from : firstDayOn(next, dayOf(lookOf(lesson)));
    const shift = isNew ? weekdayOf(to) - weekdayOf(from) : 0;
    Object.assign(timetable, { weekdays: next, end, ...(!isSame && { from }) });

    lessons = lessons.filter((one) => {
      const { usual, own, fate } = one;
      if (one.isAlone || dayOf(usual) < from) return true;
      // Only a day of the old repeat is kept free.
      const hadLesson = isOn(old, dayOf(usual)) && dayOf(usual) <= oldEnd;
      if (fate === 'deleted' && !hadLesson) return false;
      const { start } = lookOf(one);
      const isEdited = one === lesson;
      const day = isEdited ? to : dayOf(usual) + shift;
      // It was moved to another day by hand, or is a concert at an hour of its own.
      const isApart = dayOf({ start }) !== dayOf(usual) || (own.title && own.start);
      // The edited lesson takes the place of the one there, and gets its note.
      if (!isEdited && to !== from && day === to && !isApart) {
        const notes = [lookOf(lesson).note, own.note].filter(Boolean);
        if (fate !== 'deleted') changeOne(lesson, { note: notes.join('\n') });
        return false;
      }
      if (!isEdited && (!isOn(next, day) || day > end || day < to)) {
        return isApart && fate !== 'deleted' && dayOf({ start }) <= end;
      }
      one.usual = { ...usual, ...startAt(day, hourOf(usual)) };
      const stays = isApart && !(isEdited && to !== from);
      changeOne(one, stays ? { start } : startAt(day, hourOf({ start })));
      return true;
    });
    fillUp(to);
  }

  /** «Не повторять»: the lesson stays as it is, and those that follow don't take place any more. */
  function endRepeat(lesson: Lesson) {
    for (const one of followingOf(lesson)) if (one.fate === 'takes place') one.fate = 'deleted';
    timetable.end = dayOf(lesson.usual) - 1;
    Object.assign(lesson, { usual: lookOf(lesson), own: {}, isAlone: true });
  }

  /** Adds lessons on days that had none. They look like the one before. */
  function fillUp(from: number) {
    const { weekdays, end } = timetable;
    for (let day = from; firstDayOn(weekdays, day) <= end; day += 1) {
      day = firstDayOn(weekdays, day);
      if (lessons.some(({ usual }) => dayOf(usual) === day)) continue;
      const before = lessons
        .filter((one) => one.fate === 'takes place' && !one.isAlone && dayOf(one.usual) < day)
        .reduce((a, b) => (dayOf(a.usual) > dayOf(b.usual) ? a : b));
      // If another lesson was moved to this day, there is no second one.
      const isTaken = inCalendar().some((one) => dayOf(lookOf(one)) === day);
      const usual = { ...before.usual, ...startAt(day, hourOf(before.usual)) };
      lessons.push({ usual, own: {}, fate: isTaken ? 'deleted' : 'takes place' });
    }
  }

  fillUp(dayOf(first));
  return {
    timetable,
    inCalendar,
    followingOf,
    changeOne,
    changeFollowing,
    changeRepeat,
    endRepeat,
  };
}

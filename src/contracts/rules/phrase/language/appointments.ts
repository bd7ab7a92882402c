import { normalizePhrase } from './words';

/** What children go to every week. */
export const CLUB =
  '(?:секция|кружок|тренировк[аи]|трен|' +
  'футбол|хоккей|волейбол|баскетбол|теннис|плавание|бассейн|гимнастика|акробатика|растяжка|фигурное катание|' +
  'каратэ?|дзюдо|самбо|бокс|айкидо|фехтование|шахматы|йога|пилатес|фитнес|спортзал|' +
  'танцы|хореография|рисование|художка|лепка|музыкалка|сольфеджио|хор|вокал|фортепиано|пианино|гитара|скрипка|' +
  'робототехника|программирование|репетитор)';

export const DOCTOR = '(?:врач|окулист|хирург|терапевт|лор|ортодонт|логопед|[а-я]+(?:олог|иатр))';

/** A number beside it may well be the hour: «танцы 17», «лор 1620». */
export const APPOINTMENT = `(?:${CLUB}|собрание|${DOCTOR})`;

const IS_APPOINTMENT = new RegExp(
  `^(?:${APPOINTMENT}|утренник|экскурсия|концерт|праздник|др|день рождения|` +
    'прием|прививка|узи|мрт|массаж|маникюр|стрижка|парикмахер(?:ская)?|нотариус|юрист|запись)(?![а-я])',
);
export const isAppointment = (title: string): boolean =>
  IS_APPOINTMENT.test(normalizePhrase(title));

const THINGS = /\s(?:взять|купить|захватить|принести|надеть|сдать|отдать|заплатить)(?![а-я])/;
/** «Стоматолог взять полис»: what to bring there isn't a task of its own. */
export const bringsThings = (title: string): boolean => THINGS.test(normalizePhrase(title));

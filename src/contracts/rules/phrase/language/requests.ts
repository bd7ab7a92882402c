/** Requests to somebody at home: «Костя, забери посылку». */
const REQUESTS = new Set(
  (
    'забери отвези подвези привези довези отведи приведи проводи встреть сходи съезди зайди заедь погуляй ' +
    'выгуляй покорми накорми помой вымой вынеси выброси убери уберись полей подмети пропылесось протри ' +
    'приготовь свари испеки постирай погладь повесь развесь почини поменяй проверь собери разбери сложи ' +
    'заправь накрой сделай доделай отнеси принеси передай отдай дай верни оплати заплати переведи ' +
    'позвони напиши ответь спроси скажи закажи забронируй запиши отправь ' +
    'достань найди поставь включи выключи закрой открой помоги разбуди посиди последи почитай выучи ' +
    'забудь подготовь распечатай скачай подпиши заполни'
  ).split(' '),
);
/** Requests only after a name. In «врач завтра, возьми полис» they are just a note. */
const TO_BRING = new Set('купи докупи захвати возьми занеси'.split(' '));

const isAmong = (requests: ReadonlySet<string>, word: string) =>
  requests.has(word) || (word.endsWith('те') && requests.has(word.slice(0, -2)));

/** «забери», «заберите» */
export const isRequest = (word: string): boolean => isAmong(REQUESTS, word);

/** Whether the word after a name is a request: «Костя, купи хлеб», «пап, заберёшь меня в 5». */
export const isRequestTo = (word: string): boolean =>
  isRequest(word) || isAmong(TO_BRING, word) || /[еи]шь$/.test(word);

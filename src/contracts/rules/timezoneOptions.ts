/** From west to east through Russia, then the neighbours and where many have relatives. */
export const TIMEZONE_OPTIONS = [
  { value: 'Europe/Kaliningrad', city: 'Калининград' },
  { value: 'Europe/Moscow', city: 'Москва' },
  { value: 'Europe/Samara', city: 'Самара' },
  { value: 'Asia/Yekaterinburg', city: 'Екатеринбург' },
  { value: 'Asia/Omsk', city: 'Омск' },
  { value: 'Asia/Novosibirsk', city: 'Новосибирск' },
  { value: 'Asia/Krasnoyarsk', city: 'Красноярск' },
  { value: 'Asia/Irkutsk', city: 'Иркутск' },
  { value: 'Asia/Yakutsk', city: 'Якутск' },
  { value: 'Asia/Vladivostok', city: 'Владивосток' },
  { value: 'Asia/Magadan', city: 'Магадан' },
  { value: 'Asia/Kamchatka', city: 'Петропавловск-Камчатский' },
  { value: 'Europe/Minsk', city: 'Минск' },
  { value: 'Asia/Almaty', city: 'Астана, Алматы' },
  { value: 'Asia/Tbilisi', city: 'Тбилиси' },
  { value: 'Asia/Yerevan', city: 'Ереван' },
  { value: 'Asia/Bishkek', city: 'Бишкек' },
  { value: 'Europe/Berlin', city: 'Берлин' },
  { value: 'Europe/London', city: 'Лондон' },
  { value: 'America/New_York', city: 'Нью-Йорк' },
] as const;

const cities = new Map<string, string>(TIMEZONE_OPTIONS.map(({ value, city }) => [value, city]));

/** «Москва»; a zone that isn't offered goes by its own name. */
export const timezoneOptionLabel = (zone: string): string => cities.get(zone) ?? zone;

// Which advertisement or page brought a visitor.

export const TRAFFIC_SOURCE_PATTERN = /^(?=[a-z0-9_-]*[a-z])[a-z0-9_-]{1,40}$/;
export const METRIKA_CLIENT_ID_PATTERN = /^\d{12,24}$/;
export const YCLID_PATTERN = /^\d{12,32}$/;

export const START_CLIENT_ID_PREFIX = 'ym';
export const START_YCLID_PREFIX = 'yc';
export const START_SOURCE_PREFIX = 'src_';

export type StartAttribution = {
  metrikaClientId: string | null;
  yclid: string | null;
  trafficSource: string | null;
};

/**
 * A missing or blank text becomes '' and fails the pattern, which gives null. " Yandex_Ads "
 * becomes "yandex_ads", while "123" gives null because the pattern wants at least one letter.
 */
export function normalizeTrafficSource(text: string | null): string | null {
  const source = text?.trim().toLowerCase() ?? '';
  return TRAFFIC_SOURCE_PATTERN.test(source) ? source : null;
}

export function normalizeYclid(text: string | null): string | null {
  const id = text?.trim() ?? '';
  return YCLID_PATTERN.test(id) ? id : null;
}

/**
 * After the digits the text must end or go on with a hyphen, so an id of 25 digits doesn't match
 * at all instead of being cut to 24. The `s` flag lets the remainder contain line breaks.
 */
const CLIENT_ID_PART = new RegExp(`^${START_CLIENT_ID_PREFIX}(\\d{12,24})(?:$|-(.*)$)`, 'is');
const YCLID_PART = new RegExp(`^${START_YCLID_PREFIX}(\\d{12,32})(?:$|-(.*)$)`, 'is');

/**
 * Without a match the whole text is handed on, so the next part can still be found. When the match
 * ends the text, the second group is undefined and the remainder becomes ''.
 */
function takePart(text: string, part: RegExp) {
  const [found, id = null, rest = ''] = part.exec(text) ?? [];
  return { id, rest: found === undefined ? text : rest };
}

/** The bot's start parameter: "ym<client id>-yc<click id>-src_<source>". Each part is optional. */
export function startAttribution(start: string | null): StartAttribution {
  // The order is fixed, because each step reads what the one before left.
  // "ym123456789012-yc210987654321-src_vk" leaves "yc210987654321-src_vk", then "src_vk", and the
  // source is "vk".
  const client = takePart(start?.trim() ?? '', CLIENT_ID_PART);
  const click = takePart(client.rest, YCLID_PART);
  const source = click.rest.toLowerCase();
  return {
    metrikaClientId: client.id,
    yclid: click.id,
    trafficSource: source.startsWith(START_SOURCE_PREFIX)
      ? normalizeTrafficSource(source.slice(START_SOURCE_PREFIX.length))
      : null,
  };
}

export const trafficSourceFromStart = (start: string | null) =>
  startAttribution(start).trafficSource;

/**
 * Strips an error report by deleting whole sections, masking free text and rebuilding breadcrumbs
 * from a short list of permitted fields. `scrubSentryEvent` walks the report and hands errors to
 * `scrubError` and breadcrumbs to `lastCrumbs`; their messages end up in `maskSecrets`. Since the
 * input is loosely typed, each part is checked at run time before it is touched.
 */
type Crumb = {
  category?: string;
  type?: string;
  level?: unknown;
  timestamp?: number;
  message?: string;
  data?: Record<string, unknown>;
};

type ErrorReport = {
  request?: unknown;
  user?: unknown;
  extra?: unknown;
  message?: unknown;
  contexts?: unknown;
  breadcrumbs?: unknown;
  exception?: { values?: unknown };
};

const MAX_TEXT = 400;
const MAX_CRUMBS = 20;

/**
 * Removes from an error report whatever could identify the family or open their account. Changes
 * the report in place, and never withholds it.
 */
export function scrubSentryEvent<Report extends ErrorReport>(report: Report): Report {
  delete report.request;
  delete report.user;
  delete report.extra;
  if (typeof report.message === 'string') report.message = maskSecrets(report.message);

  // The runtime is the one context that is kept; others, such as the device with its name, are
  // dropped.
  if (isObject(report.contexts)) {
    const { runtime } = report.contexts;
    report.contexts = runtime === undefined ? {} : { runtime };
  } else {
    delete report.contexts;
  }

  // Breadcrumbs may come as a plain array or wrapped in `values`, and they leave in the shape in
  // which they came.
  const { breadcrumbs } = report;
  if (Array.isArray(breadcrumbs)) {
    report.breadcrumbs = lastCrumbs(breadcrumbs);
  } else if (isObject(breadcrumbs) && Array.isArray(breadcrumbs.values)) {
    report.breadcrumbs = { values: lastCrumbs(breadcrumbs.values) };
  } else {
    delete report.breadcrumbs;
  }

  const errors = report.exception?.values;
  // `filter` makes a new array of the same objects, so the changes still reach the report.
  if (Array.isArray(errors)) errors.filter(isObject).forEach(scrubError);
  return report;
}

function scrubError(error: Record<string, unknown>) {
  if (typeof error.value === 'string') error.value = maskSecrets(error.value);
  const frames = isObject(error.stacktrace) ? error.stacktrace.frames : null;
  if (!Array.isArray(frames)) return;
  for (const frame of frames.filter(isObject)) {
    delete frame.context_line;
    delete frame.pre_context;
    delete frame.post_context;
  }
}

const lastCrumbs = (crumbs: unknown[]) =>
  crumbs.filter(isObject).slice(-MAX_CRUMBS).map(scrubCrumb);

function scrubCrumb({ category, type, level, timestamp, message, data }: Crumb): Crumb {
  const crumb: Crumb = { category, type, level, timestamp };
  if (typeof message === 'string') crumb.message = maskSecrets(message);

  if ((category === 'http' || category === 'fetch') && isObject(data)) {
    const { method, status_code: status, url } = data;
    const kept: Record<string, unknown> = {};
    if (typeof method === 'string') kept.method = method;
    if (typeof status === 'number') kept.status_code = status;
    // The query goes first, even across line breaks, then tokens and ids are masked:
    // `/events/<id>?from=today` becomes `/events/id:***`.
    if (typeof url === 'string') kept.url = maskIds(maskBotTokens(url.replace(/\?.*$/s, '')));
    if (Object.keys(kept).length > 0) crumb.data = kept;
  }
  return crumb;
}

const maskBotTokens = (text: string) => text.replace(/bot\d+:[\w-]{20,}/g, 'bot:***');
const maskIds = (text: string) => text.replace(/\b[a-z][a-z0-9]{23,27}\b/g, 'id:***');

function maskSecrets(text: string): string {
  // The scheme rule has to run before the key rule, which stops at a space. `authorization: Bearer
  // abc` first becomes `authorization: Bearer ***`, then `authorization: *** ***`; in the reverse
  // order `abc` would remain.
  const masked = maskBotTokens(text)
    .replace(/\b(Bearer|Basic|Token)\s+[^\s"',;)]+/gi, '$1 ***')
    .replace(
      /\b((?:token|secret|password|authorization|api[_-]?key)["']?\s*[:=]\s*)(?:"[^"]*"|'[^']*'|[^\s"',;)]+)/gi,
      '$1***',
    );
  // Cut last: a secret cut in half would no longer be recognised.
  return maskIds(masked).slice(0, MAX_TEXT);
}

/**
 * Arrays pass this check too; null needs its own test because its `typeof` is also "object".
 */
const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null;

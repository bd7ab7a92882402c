/** The field itself, or the one in the text `body`, where some phones leave the whole payload. */
function readField(data: unknown, name: string): unknown {
  const fields = Object(data);
  if (name in fields || typeof fields.body !== 'string') return fields[name];
  try {
    return Object(JSON.parse(fields.body))[name];
  } catch {
    return undefined;
  }
}

/** The place in the app that a notification leads to. Never another site. */
export function notificationUrl(data: unknown): string | null {
  const url = readField(data, 'url');
  return typeof url === 'string' && /^\/(?!\/)/.test(url) ? url : null;
}

/** The reminder that a notification announces. */
export function notificationDeliveryId(data: unknown): string | null {
  const id = readField(data, 'deliveryId');
  return typeof id === 'string' && id ? id : null;
}

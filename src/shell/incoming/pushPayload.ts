/** On some phones the whole payload is a JSON string in `body`. */
function readField(data: unknown, name: string): unknown {
  const fields = Object(data);
  if (name in fields || typeof fields.body !== 'string') return fields[name];
  try {
    return Object(JSON.parse(fields.body))[name];
  } catch {
    return undefined;
  }
}

/** The route that a notification opens. Null for other sites. */
export function notificationUrl(data: unknown): string | null {
  const url = readField(data, 'url');
  if (typeof url !== 'string' || !/^\/(?!\/)/.test(url)) return null;
  // The former address of the lists. Its redirect would put a second set of tabs on top.
  return url.replace(/^\/deeds\b/, '/lists');
}

/** The id of the notification's reminder. */
export function notificationDeliveryId(data: unknown): string | null {
  const id = readField(data, 'deliveryId');
  return typeof id === 'string' && id ? id : null;
}

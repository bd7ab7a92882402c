/**
 * Whether there is a newer build than this one. `runtimes` of the manifest lists all of them, the
 * oldest first. False for builds that aren't in the list.
 */
export function needsApkUpdate(own: string | null, manifest: unknown): boolean {
  const { runtimeVersion, runtimes } = Object(manifest);
  if (!own || typeof runtimeVersion !== 'string' || !Array.isArray(runtimes)) return false;
  const place = runtimes.indexOf(own);
  return place >= 0 && place < runtimes.indexOf(runtimeVersion);
}

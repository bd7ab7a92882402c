/**
 * Whether this build is older than the newest. `runtimes` of the manifest lists all builds, the
 * oldest first; a build that it doesn't know is none of its business.
 */
export function needsApkUpdate(own: string | null, manifest: unknown): boolean {
  const { runtimeVersion, runtimes } = Object(manifest);
  if (!own || typeof runtimeVersion !== 'string' || !Array.isArray(runtimes)) return false;
  const place = runtimes.indexOf(own);
  return place >= 0 && place < runtimes.indexOf(runtimeVersion);
}

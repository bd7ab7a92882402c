import type { loadAnalyticsSdk as phone } from './analyticsSdk';

/** The web build has no analytics SDK. */
export const loadAnalyticsSdk: typeof phone = null;

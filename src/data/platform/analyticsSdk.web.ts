import type { loadAnalyticsSdk as phone } from './analyticsSdk';

/** The browser build counts nothing. */
export const loadAnalyticsSdk: typeof phone = null;

import type * as phone from '../analyticsSdk';

/** A build without the analytics SDK. */
export const loadAnalyticsSdk: typeof phone.loadAnalyticsSdk = null;

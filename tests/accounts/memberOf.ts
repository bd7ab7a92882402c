import type { Page } from '@playwright/test';

/** The name of the member who is signed in on this page, or null. */
export const memberOf = (page: Page): Promise<string | null> =>
  page.evaluate(async () => {
    const token = localStorage.getItem('tamiro.session-token');
    if (!token) return null;
    const headers = { Authorization: `Bearer ${token}` };
    const answer = await fetch('http://service.test/auth/me', { headers });
    return (await answer.json()).member.displayName;
  });

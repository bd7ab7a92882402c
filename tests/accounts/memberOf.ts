import type { Page } from '@playwright/test';

/** Who the service takes the owner of this phone for; null when nobody is signed in. */
export const memberOf = (page: Page): Promise<string | null> =>
  page.evaluate(async () => {
    const token = localStorage.getItem('tamiro.session-token');
    if (!token) return null;
    const headers = { Authorization: `Bearer ${token}` };
    const answer = await fetch('http://service.test/auth/me', { headers });
    return (await answer.json()).member.displayName;
  });

import type { Page } from '@playwright/test';

/** Marks Тамиро's tips and news as read, so that he speaks only about the day's records. */
export const hearHimOut = (page: Page) =>
  page.evaluate(() => {
    const record = {
      voiceUsed: true,
      snoozedUntil: { telegram: Number.MAX_SAFE_INTEGER },
      newsSeen: ['voice-notes'],
    };
    localStorage.setItem('tamiro.hints.demo-anna', JSON.stringify(record));
  });

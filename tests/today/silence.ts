import type { Page } from '@playwright/test';

/** Анна has heard Тамиро's tips and news: he has nothing to say, unless the day gives him a reason. */
export const hearHimOut = (page: Page) =>
  page.evaluate(() => {
    const record = {
      voiceUsed: true,
      snoozedUntil: { telegram: Number.MAX_SAFE_INTEGER },
      newsSeen: ['voice-notes'],
    };
    localStorage.setItem('tamiro.hints.demo-anna', JSON.stringify(record));
  });

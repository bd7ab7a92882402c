/*
 * Picks the sentence that tells where reminders arrive, from the Telegram switch and this device's
 * push state.
 */
import type { PushState } from '@/data/push/device';

/**
 * Has no key for 'denied': the function below maps that state before it looks up a text.
 */
const WITH_TELEGRAM: Record<'on' | 'off' | 'unsupported', string> = {
  on: 'Сейчас включены Telegram и пуш на этом устройстве. В Telegram напоминание уходит, только если приложение не показало его раньше.',
  unsupported:
    'Сейчас включён Telegram, пушей на этом устройстве нет. Напоминание уходит в Telegram, только если приложение не показало его раньше.',
  off: 'Сейчас включён Telegram. Напоминание уходит туда, только если приложение не показало его раньше.',
};

const WITHOUT_TELEGRAM: typeof WITH_TELEGRAM = {
  on: 'Сейчас включён пуш на этом устройстве.',
  unsupported: 'Пуши на этом устройстве недоступны. Напоминания всегда видны в списке приложения.',
  off: 'Сейчас уведомления выключены. Напоминания всегда видны в списке приложения.',
};

/** Tells on which channels reminders arrive. */
export function reminderChannelsSummary(telegram: boolean, push: PushState): string {
  const texts = telegram ? WITH_TELEGRAM : WITHOUT_TELEGRAM;
  // A refused permission and missing support come to the same for the reader: no pushes here. So
  // (true, 'denied') reads WITH_TELEGRAM.unsupported.
  return texts[push === 'denied' ? 'unsupported' : push];
}

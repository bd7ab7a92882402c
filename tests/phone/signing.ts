import { DEMO_ACCOUNT } from '../../service/demo/demoFamily';
import type { App } from './openApp';

/** Starts from Today, as a person would. */
export async function signOut(app: App) {
  await app.press('Я и настройки');
  await app.press('Вход и устройства');
  await app.press(/^Выйти с этого устройства/);
  await app.see('У меня есть код');
}

/** Starts from the welcome screen. */
export async function signIn(app: App, { email, password } = DEMO_ACCOUNT) {
  await app.press('Войти');
  await app.type('Почта', email);
  await app.press('Дальше');
  await app.type('Пароль', password);
  await app.press('Войти');
}

import { DEMO_ACCOUNT } from '../../service/demoFamily';
import type { App } from './openApp';

/** From Today, as a person does it. */
export async function signOut(app: App) {
  await app.press('Я и настройки');
  await app.press('Вход и устройства');
  await app.press(/^Выйти с этого устройства/);
  await app.see('У меня есть код');
}

/** From the front door. */
export async function signIn(app: App, { email, password } = DEMO_ACCOUNT) {
  await app.press('Войти');
  await app.type('Почта', email);
  await app.press('Дальше');
  await app.type('Пароль', password);
  await app.press('Войти');
}

import { Hono } from 'hono';
import { html } from 'hono/html';
import { webPage } from './webPage';

const DOCUMENTS = {
  '/privacy': 'Политика обработки персональных данных',
  '/consent': 'Полный текст согласия',
  '/terms': 'Пользовательское соглашение',
};

/** There is no web site in development, so the documents that the app links to are served here. */
export function documentPages() {
  const pages = new Hono();
  for (const [path, title] of Object.entries(DOCUMENTS)) {
    const content = html`<p>
      Здесь открывается документ с сайта. У тех, кто пробует приложение на своём компьютере, сайта нет:
      его адрес задаёт <code>EXPO_PUBLIC_SITE_URL</code>.
    </p>`;
    pages.get(path, (c) => c.html(webPage(title, content)));
  }
  return pages;
}

import { html } from 'hono/html';

/** A page for the developer's browser. */
export const webPage = (title: string, content: ReturnType<typeof html>) =>
  html`<!doctype html>
    <html lang="ru">
      <meta charset="utf-8" />
      <meta name="viewport" content="width=device-width" />
      <title>${title}</title>
      <style>
        body { font: 16px/1.5 system-ui; max-width: 44rem; margin: 2rem auto; padding: 0 1rem; }
        li { margin-bottom: 1rem; }
      </style>
      <h1>${title}</h1>
      ${content}
    </html>`;

import type { Context } from 'hono';
import { Hono } from 'hono';

import { mapRoutes } from './maps';
import { answer, type Language, languageOf, text, wantsPage } from './reply';
import { calculators, quizzes } from './tools/catalogue';
import type { World } from './world';

const dollarsFor: Record<string, number> = {
  JOD: 1.41,
  SAR: 0.2667,
  AED: 0.2723,
  KWD: 3.25,
  QAR: 0.2747,
  BHD: 2.65,
  OMR: 2.6,
};

/** That of the app around the page, which may differ from the browser's. */
function languageOfApp(c: Context): Language {
  const app = c.req.header('referer');
  const chosen = app ? new URL(app).searchParams.get('lang') : null;
  return chosen === 'ar' || chosen === 'en' ? chosen : languageOf(c);
}

export const page = (c: Context, title: string, body: string, language = languageOfApp(c)) => {
  return c.html(`<!doctype html>
<html lang="${language}" dir="${language === 'ar' ? 'rtl' : 'ltr'}">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<link rel="icon" href="data:,">
<style>
  body { font: 17px/1.7 Tajawal, 'Noto Sans Arabic', system-ui, sans-serif; color: #20303c; margin: 0; padding: 32px 24px; }
  h1 { font-size: 22px; margin: 0 0 8px; }
</style>
${body}`);
};

/** The names of the pages that the app's tools lead to. */
const sitePages = new Map([
  ...calculators.map(({ frontend_link, title }) => [new URL(frontend_link).pathname, title] as const),
  ...quizzes.map(({ url, name_ar, name_en }) => [new URL(url).pathname, text(name_ar, name_en)] as const),
  ['/landing-pages/food-estimation', text('تقدير السعرات من صورة', 'Calories from a photo')],
  ['/landing-pages/psychology', text('الصحة النفسية', 'Mental health')],
]);

const notHere = text(
  'هذه صفحة من الموقع الإلكتروني، وهي غير متوفرة في النسخة التجريبية.',
  'This page belongs to the web site, which is not part of the sample.',
);

/** The product's web site and the small services that the app calls directly. */
export function webPages(world: World) {
  const routes = new Hono();

  routes.route('/', mapRoutes());

  routes.get('/api/v7/convert', (c) => {
    const pair = c.req.query('q') ?? '';
    const [from, to] = pair.split('_').map((currency) => dollarsFor[currency]);
    return answer(c, from && to ? { [pair]: from / to } : {});
  });

  // On a phone the video service's client reports each session to its maker.
  routes.post('/prod/logging/ClientEvent', (c) => c.body(null, 204));

  routes.post('/3.0/lists/:list/members', async (c) => {
    if (c.req.header('authorization') !== 'Basic local') return c.json({ title: 'API Key Invalid' }, 401);
    const { email_address } = await c.req.json();
    if (!/^\S+@\S+\.\w+$/.test(email_address)) return c.json({ title: 'Invalid Resource' }, 400);
    return answer(c, { email_address, status: 'subscribed' });
  });

  /** The check that a person asks for a code: it passes by itself and hands its token to the app. */
  routes.get('/challenge', (c) =>
    page(
      c,
      'Challenge',
      `<script>
  const message = ${JSON.stringify(JSON.stringify({ token: world.verification.challenge }))};
  if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage(message);
  else window.parent.postMessage(message, '*');
</script>`,
    ),
  );

  // The pictures of doctors who have none of their own.
  routes.get('/img/doctor-male.webp', (c) => c.redirect('/cdn/faces/man-doctor-1.svg'));
  routes.get('/img/doctor-female.webp', (c) => c.redirect('/cdn/faces/woman-doctor-1.svg'));

  /** The online video service's player, which has one video. */
  routes.get('/embed/:id', (c) =>
    page(
      c,
      'Video',
      '<video src="/cdn/videos/sample.webm" autoplay controls playsinline style="position: fixed; inset: 0; width: 100%; height: 100%; background: black"></video>',
    ),
  );

  /** And the still picture of it. */
  routes.get('/vi/:id/hqdefault.jpg', (c) => c.redirect('/cdn/topics/pregnant.svg'));

  routes.get('*', async (c, next) => {
    if (!wantsPage(c)) return next();
    const language = languageOfApp(c);
    const title = (sitePages.get(c.req.path.replace('/web/', '/')) ??
      text('الموقع الإلكتروني', 'The web site'))[language];
    return page(c, title, `<h1>${title}</h1><p>${notHere[language]}</p>`);
  });

  return routes;
}

/*
 * Serves two sets of media for the pregnancy pages: outlines of the things a baby is compared
 * with, and the soothing sounds with their icons. The outlines are coloured from the rows in
 * `weeks`, and the sound data comes from `soundFile`. Both kinds of picture go through `drawing`,
 * which puts the shapes on the same round ground.
 */
import { readFileSync } from 'node:fs';
import { type Context, Hono } from 'hono';

import { soundFile } from './sounds';
import { sizes } from './weeks';

const LEAF = '<path d="M45 20c0-9 7-14 17-13-1 9-7 14-17 13z" fill="#5E9C4B"/>';

/**
 * Keyed by the second column of `sizes`. The main shapes name no fill and inherit the row's colour
 * from the group around them, while leaf and stem bring their own.
 */
const outlines: Record<string, string> = {
  seed: '<ellipse cx="45" cy="46" rx="9" ry="14" transform="rotate(25 45 46)"/>',
  round: `<circle cx="45" cy="48" r="29"/>${LEAF}`,
  oval: `<ellipse cx="45" cy="49" rx="23" ry="30"/>${LEAF}`,
  pear: `<path d="M45 19c9 0 11 9 13 17s11 13 11 24c0 13-11 20-24 20s-24-7-24-20c0-11 9-16 11-24s4-17 13-17z"/>${LEAF}`,
  long: `<g transform="rotate(35 45 45)"><rect x="34" y="18" width="22" height="62" rx="11"/>${LEAF}</g>`,
  curved:
    '<path d="M64 14c8 2 9 12 5 24-6 19-22 36-42 40-9 1-12-7-5-12 16-11 26-24 31-42 2-7 5-11 11-10z"/><path d="M64 16l5-9" stroke="#5E9C4B" stroke-width="5" stroke-linecap="round"/>',
};

const soundIcons: Record<string, string> = {
  womb: 'baby-carriage',
  heartbeat: 'heartbeat',
  rain: 'cloud-rain',
  waves: 'ripple',
  fan: 'propeller',
  hush: 'moon-stars',
};

function drawing(c: Context, shapes: string): Response {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 90 90" width="270" height="270"><circle cx="45" cy="45" r="45" fill="#FBEAF3"/>${shapes}</svg>`;
  return c.body(svg, 200, { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=3600' });
}

let icons: Record<string, { body: string } | undefined> | undefined;

/** The things that the baby is compared with, and the soothing sounds with their pictures. */
export function pregnancyMedia() {
  const routes = new Hono();

  routes.get('/sizes/:name', (c) => {
    // `parseInt` ignores the ending, so `24.svg` reads row 23, the one for week 24. A row without
    // a colour is answered as not found.
    const [, outline = '', color] = sizes[Number.parseInt(c.req.param('name'), 10) - 1] ?? [];
    return color ? drawing(c, `<g fill="${color}">${outlines[outline]}</g>`) : c.notFound();
  });

  routes.get('/sounds/:name', (c) => {
    const [name = '', ending] = c.req.param('name').split('.');
    if (ending === 'wav') {
      const sound = soundFile(name);
      return sound ? c.body(sound, 200, { 'content-type': 'audio/wav' }) : c.notFound();
    }
    icons ??= JSON.parse(readFileSync(require.resolve('@iconify-json/tabler/icons.json'), 'utf8')).icons;
    const icon = icons?.[soundIcons[name] ?? '']?.body;
    // Tabler icons use a grid of 24, so doubled and moved by 21 they are centred on 45.
    return icon
      ? drawing(c, `<g transform="translate(21 21) scale(2)" color="#A03A78">${icon}</g>`)
      : c.notFound();
  });

  return routes;
}

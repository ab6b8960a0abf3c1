/*
 * Serves uploads, videos, drawings and a PDF that is assembled by hand from text. The routes go
 * from fixed prefixes to the general '/:kind/:name', which has to stay last because it also fits
 * the paths above it.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { Hono } from 'hono';

import { serveFile } from './main/files';
import { picture } from './pictures';
import { pregnancyMedia } from './pregnancy/media';
import type { World } from './world';

/** A document of one page with a few lines of text. */
export function pdf(lines: string[]): string {
  // Each line is shown by Tj, and T* moves down by the 20 units set with TL. Lines are inserted as
  // they are, so they must not hold backslashes or unpaired parentheses.
  const shown = lines.map((line) => `(${line}) Tj T*`).join(' ');
  const page = `BT /F1 14 Tf 20 TL 60 760 Td ${shown} ET`;
  // The position in this array decides the object's number, and references such as '4 0 R' rely on
  // it.
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    '<</Type/Pages/Kids[3 0 R]/Count 1>>',
    '<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Contents 4 0 R/Resources<</Font<</F1 5 0 R>>>>>>',
    `<</Length ${page.length}>>stream\n${page}\nendstream`,
    '<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>',
  ];
  let file = '%PDF-1.4\n';
  // Notes where each object starts: the header has 9 characters, so the first entry is 0000000009.
  // Characters equal bytes only for plain ASCII text.
  const places = objects.map((object, place) => {
    const start = file.length;
    file += `${place + 1} 0 obj${object}endobj\n`;
    return `${String(start).padStart(10, '0')} 00000 n \n`;
  });
  const table = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${places.join('')}`;
  // The table follows the objects directly, so the length of file is the offset where it begins.
  return `${file}${table}trailer<</Size ${objects.length + 1}/Root 1 0 R>>\nstartxref\n${file.length}\n%%EOF`;
}

/** Pictures, sounds, documents and uploaded files, all under `/cdn/`. */
export function mediaRoutes(world: World) {
  const routes = new Hono();

  routes.get('/files/:name', (c) => serveFile(world, c));
  routes.route('/', pregnancyMedia());
  routes.get('/videos/:name', (c) => {
    // Any other name gets the sample, so the requested name is never used as a path.
    const file = c.req.param('name') === 'programme.webm' ? 'programme.webm' : 'sample.webm';
    const video = new Uint8Array(readFileSync(join(__dirname, 'data', file)));
    return c.body(video, 200, { 'content-type': 'video/webm' });
  });
  routes.get('/documents/:name', (c) =>
    c.body(pdf(['Shifa Laboratory', '', 'HbA1c: 7.4 %', 'Cholesterol: 182 mg/dL']), 200, {
      'content-type': 'application/pdf',
    }),
  );
  routes.get('/:kind/:name', (c) => {
    // The ending is dropped before the lookup; a .png name is answered with SVG too.
    const drawing = picture(c.req.param('kind'), c.req.param('name').replace(/\.(svg|png)$/, ''));
    return drawing
      ? c.body(drawing, 200, { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=3600' })
      : c.notFound();
  });

  return routes;
}

import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { Hono } from 'hono';

import { serveFile } from './main/files';
import { picture } from './pictures';
import type { World } from './world';

const SAMPLE_RATE = 16_000;
const SECONDS = 4;

/** A soft, even noise that can be repeated without a gap. */
function noise(): Uint8Array<ArrayBuffer> {
  const samples = SAMPLE_RATE * SECONDS;
  const sound = Buffer.alloc(44 + samples * 2);
  sound.write('RIFF', 0);
  sound.writeUInt32LE(36 + samples * 2, 4);
  sound.write('WAVEfmt ', 8);
  sound.writeUInt32LE(16, 16);
  sound.writeUInt16LE(1, 20);
  sound.writeUInt16LE(1, 22);
  sound.writeUInt32LE(SAMPLE_RATE, 24);
  sound.writeUInt32LE(SAMPLE_RATE * 2, 28);
  sound.writeUInt16LE(2, 32);
  sound.writeUInt16LE(16, 34);
  sound.write('data', 36);
  sound.writeUInt32LE(samples * 2, 40);
  let level = 0;
  for (let sample = 0; sample < samples; sample += 1) {
    level = level * 0.97 + (Math.random() * 2 - 1) * 0.12;
    sound.writeInt16LE(Math.round(Math.max(-1, Math.min(1, level)) * 12_000), 44 + sample * 2);
  }
  return new Uint8Array(sound);
}

/** A document of one page with a few lines of text. */
export function pdf(lines: string[]): string {
  const shown = lines.map((line) => `(${line}) Tj T*`).join(' ');
  const page = `BT /F1 14 Tf 20 TL 60 760 Td ${shown} ET`;
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    '<</Type/Pages/Kids[3 0 R]/Count 1>>',
    '<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Contents 4 0 R/Resources<</Font<</F1 5 0 R>>>>>>',
    `<</Length ${page.length}>>stream\n${page}\nendstream`,
    '<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>',
  ];
  let file = '%PDF-1.4\n';
  const places = objects.map((object, place) => {
    const start = file.length;
    file += `${place + 1} 0 obj${object}endobj\n`;
    return `${String(start).padStart(10, '0')} 00000 n \n`;
  });
  const table = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${places.join('')}`;
  return `${file}${table}trailer<</Size ${objects.length + 1}/Root 1 0 R>>\nstartxref\n${file.length}\n%%EOF`;
}

/** Pictures, sounds, documents and uploaded files, all under `/cdn/`. */
export function mediaRoutes(world: World) {
  const routes = new Hono();

  routes.get('/files/:name', (c) => serveFile(world, c));
  routes.get('/sounds/:name', (c) => c.body(noise(), 200, { 'content-type': 'audio/wav' }));
  routes.get('/videos/:name', (c) => {
    const video = new Uint8Array(readFileSync(join(__dirname, 'data/sample.webm')));
    return c.body(video, 200, { 'content-type': 'video/webm' });
  });
  routes.get('/documents/:name', (c) =>
    c.body(pdf(['Shifa Laboratory', '', 'HbA1c: 7.4 %', 'Cholesterol: 182 mg/dL']), 200, {
      'content-type': 'application/pdf',
    }),
  );
  routes.get('/:kind/:name', (c) => {
    const drawing = picture(c.req.param('kind'), c.req.param('name').replace(/\.(svg|png)$/, ''));
    return drawing
      ? c.body(drawing, 200, { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=3600' })
      : c.notFound();
  });

  return routes;
}

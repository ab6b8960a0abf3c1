// Draws the app's pictures and videos out of src/assets/sources. Run by hand after a source or a logo has changed;
// what it makes is kept with the code. Needs Chromium and ffmpeg. Names of sources behind the command narrow it.
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

import { chromium } from '@playwright/test';

import { findChromium, root } from './tools.mjs';

const assets = join(root, 'src/assets');
const ONLY = process.argv.slice(2);
const MAIN = '#00D1BD';
const PREGNANCY = '#BE4C96';

const pictures = [
  { file: 'main/icon.png', source: 'icon', size: [1024, 1024], drawing: 'qelvora', color: MAIN },
  { file: 'main/icon-foreground.png', source: 'icon-foreground', size: [1024, 1024], drawing: 'qelvora' },
  { file: 'main/splash.png', source: 'mark', size: [512, 512], drawing: 'qelvora', color: MAIN },
  { file: 'main/notice.png', source: 'mark', size: [96, 96], drawing: 'qelvora', color: 'white' },
  { file: 'pregnancy/icon.png', source: 'icon', size: [1024, 1024], drawing: 'pemo', color: PREGNANCY },
  { file: 'pregnancy/icon-foreground.png', source: 'icon-foreground', size: [1024, 1024], drawing: 'pemo' },
  { file: 'pregnancy/splash.png', source: 'mark', size: [512, 512], drawing: 'pemo', color: PREGNANCY },
  { file: 'pregnancy/notice.png', source: 'mark', size: [96, 96], drawing: 'pemo', color: 'white' },
  { file: 'banner_background.png', source: 'banner', size: [860, 120] },
  { file: 'pregSmallBG_new.png', source: 'header-pregnancy', size: [780, 200] },
  { file: 'pregBGmed_new.png', source: 'header-pregnancy', size: [780, 400] },
  { file: 'pisCoverWithShadow.png', source: 'community-cover', size: [1170, 630] },
  { file: 'mentalHealthUser.png', source: 'calm', size: [875, 475], color: MAIN },
  { file: 'mentalHealthPreg.png', source: 'calm', size: [875, 475], color: PREGNANCY },
  { file: 'MentalHealthBannerABg.png', source: 'calm-ground', size: [700, 424] },
  { file: 'MentalHealthBannerBBg.png', source: 'calm', size: [875, 342], color: PREGNANCY },
  { file: 'pregnancy_home_background_new.png', source: 'pregnancy-home', size: [585, 780] },
  { file: 'pisGroupComm.png', source: 'mothers', size: [720, 400] },
  { file: 'backgroundCongrats.png', source: 'confetti', size: [700, 800] },
  { file: 'congrats.png', source: 'newborn', size: [480, 480] },
  { file: 'login_bg.png', source: 'login', size: [780, 600] },
  { file: 'login_header_bg.png', source: 'login-header', size: [780, 520] },
  { file: 'auth_thumb.png', source: 'welcome', size: [360, 780] },
];

const videos = [
  { file: 'videos/auth_video.mp4', source: 'welcome', size: [360, 780], seconds: 8, frameRate: 15 },
  ...[
    { file: 'splashScreenVideo', drawing: 'qelvora', name: ['qelvora-ar', '0 0 91 48'], color: MAIN },
    { file: 'splashscreen_en', drawing: 'qelvora', name: ['qelvora-en', '53 0 110 48'], color: MAIN },
    { file: 'splashScreenPregnancy', drawing: 'pemo', name: ['pemo-ar', '0 0 68 48'], color: PREGNANCY },
  ].map(({ file, ...video }) => ({
    ...video,
    file: `videos/${file}.mp4`,
    source: 'splash',
    size: [480, 960],
    seconds: 1.6,
    frameRate: 25,
  })),
];

/**
 * What plays on every phone, in the colours of the source; the first part of the file holds all that a player needs
 * to begin.
 */
const MP4 = [
  ...['-vf', 'scale=out_color_matrix=bt709,format=yuv420p'],
  ...['-colorspace', 'bt709', '-color_primaries', 'bt709', '-color_trc', 'bt709'],
  ...['-c:v', 'libx264', '-preset', 'veryslow', '-crf', '24', '-movflags', '+faststart'],
];

const browser = await chromium.launch({ executablePath: findChromium() });
for (const { file, ...scene } of [...pictures, ...videos]) {
  if (ONLY.length > 0 && !ONLY.includes(scene.source)) continue;
  const target = join(assets, file);
  mkdirSync(dirname(target), { recursive: true });
  const page = await open(scene);
  if (scene.seconds) await film(page, scene, target);
  else await page.screenshot({ path: target, omitBackground: true });
  await page.close();
}
await browser.close();

/**
 * A page that shows nothing but the source, with the drawing in the place that the source keeps for it, and the
 * name of the edition, which is one part of a wider drawing, in its own.
 */
async function open({ source, drawing, name, color, size: [width, height] }) {
  const page = await browser.newPage({ viewport: { width, height } });
  let svg = readFileSync(join(assets, 'sources', `${source}.svg`), 'utf8');
  if (drawing) svg = place(svg, 'drawing', drawing);
  if (name) svg = place(svg, 'name', ...name);
  await page.setContent(`<style>
    body { margin: 0; color: ${color} }
    body > svg { display: block; width: 100vw; height: 100vh }
  </style>${svg}`);
  return page;
}

function place(svg, id, drawing, part) {
  const [, box, attributes, shapes] = readFileSync(
    join(root, 'src/ui/icons/drawings/marks', `${drawing}.svg`),
    'utf8',
  ).match(/viewBox="([^"]*)"([^>]*)>([\s\S]*)<\/svg>/);
  return svg.replace(
    new RegExp(`<svg id="${id}"([^>]*)/>`),
    `<svg$1 viewBox="${part ?? box}"${attributes}>${shapes}</svg>`,
  );
}

/** Holds the source's own animation at one moment after the other. */
async function film(page, { seconds, frameRate }, target) {
  const encoder = spawn(
    'ffmpeg',
    ['-y', '-loglevel', 'error', '-f', 'image2pipe', '-framerate', frameRate, '-i', '-', ...MP4, target],
    {
      stdio: ['pipe', 'inherit', 'inherit'],
    },
  );
  for (let frame = 0; frame < seconds * frameRate; frame++) {
    await page.evaluate((moment) => {
      const svg = document.querySelector('svg');
      svg.pauseAnimations();
      svg.setCurrentTime(moment);
    }, frame / frameRate);
    encoder.stdin.write(await page.screenshot());
  }
  encoder.stdin.end();
  const [code] = await once(encoder, 'exit');
  if (code !== 0) throw new Error(`ffmpeg could not make ${target}`);
}

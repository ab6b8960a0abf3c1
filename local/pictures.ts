/*
 * Draws the app's pictures as SVG text at the moment they are asked for. `picture` finds the kind
 * in a table of drawing functions and hands the name to that function. For topics, portraits,
 * banners and payment marks, the sum of the name's character codes picks the colours, so the same
 * name gives the same drawing each time. The icon set and the font are read from disk at their
 * first use and then kept in memory for the life of the process.
 */
import { readFileSync } from 'node:fs';

type Icons = { width: number; height: number; icons: Record<string, { body: string } | undefined> };

let loaded: Icons | undefined;

/** Read when the first picture is asked for, since the set weighs a few megabytes. */
export function icon(name: string): string {
  loaded ??= JSON.parse(
    readFileSync(require.resolve('@iconify-json/healthicons/icons.json'), 'utf8'),
  ) as Icons;
  // `Object.hasOwn` keeps a name such as `constructor` from finding something inherited. An
  // unknown name gets the `health` icon, and if the set lacked that too, the drawing would simply
  // have no icon.
  const known = Object.hasOwn(loaded.icons, name) ? loaded.icons[name] : loaded.icons.health;
  return known?.body ?? '';
}

const palettes = [
  ['#E3F6F3', '#BFE9E2', '#0B7F74'],
  ['#EAF0FE', '#CBD8FB', '#3E57B8'],
  ['#FDF1E3', '#F9DDB8', '#A8641B'],
  ['#FBEAF3', '#F3CBE0', '#A03A78'],
  ['#EEF6E6', '#D3E8BF', '#4C7A22'],
] as const;

/**
 * Names that differ by one in their last digit have sums that differ by one, so they take
 * neighbouring palettes: `man-1` adds up to 410 and gets the first, `man-2` to 411 and gets the
 * second.
 */
const sumOf = (name: string): number => [...name].reduce((sum, letter) => sum + letter.charCodeAt(0), 0);
const colours = (name: string) => palettes[sumOf(name) % palettes.length] ?? palettes[0];

const svg = (width: number, height: number, content: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">${content}</svg>`;

/**
 * The gradient's id is fixed, so one drawing should hold one ground. Both circles take their
 * radius from the height, which keeps their proportions on wide pictures.
 */
const ground = (width: number, height: number, [light, soft]: readonly string[]): string =>
  `<defs><linearGradient id="g" x2="1" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${soft}"/></linearGradient></defs>
  <rect width="${width}" height="${height}" fill="url(#g)"/>
  <circle cx="${width * 0.85}" cy="${height * 0.2}" r="${height * 0.45}" fill="#fff" opacity=".35"/>
  <circle cx="${width * 0.1}" cy="${height * 0.95}" r="${height * 0.3}" fill="#fff" opacity=".3"/>`;

/** An article's or a topic's picture: its icon on a soft ground. */
function topic(name: string): string {
  const [light, soft, ink] = colours(name);
  // Icons are laid out on a grid of 48 units. A scale of 3.75 makes that 180, and the move to 230,
  // 90 centres it on 320, 180. The ink is set as `color` for shapes that paint with
  // `currentColor`.
  return svg(
    640,
    360,
    `${ground(640, 360, [light, soft])}<g transform="translate(230 90) scale(3.75)" style="color:${ink}">${icon(name)}</g>`,
  );
}

const hairColours = ['#2F2420', '#4A3328', '#6B4A35', '#1F1B1A', '#7A4B2A'];
const skinColours = ['#F1C9A5', '#E0AC83', '#C98F67'];

/** A drawn portrait: `woman-3`, `man-1`, `boy-2`, `grandfather-1`, `woman-doctor-1` … */
function face(name: string): string {
  const seed = sumOf(name);
  const [light, soft, ink] = colours(name);
  const old = name.startsWith('grand');
  // The pattern is tied to the start of the name, so `woman-1` does not count as a man. A
  // `grandmother` is old but not a man.
  const man = /^(man|boy|grandfather)/.test(name);
  const hair = old ? '#D9D9DC' : (hairColours[seed % hairColours.length] ?? '#2F2420');
  const skin = skinColours[seed % skinColours.length] ?? '#E0AC83';
  const coat = name.includes('doctor') ? '#FFFFFF' : ink;
  // A grandmother is covered whatever her sum. Other women are covered when it is even: `woman-3`
  // (642) wears a scarf, `woman-2` (641) shows long hair.
  const scarf = !man && !name.startsWith('girl') && (old || seed % 2 === 0);
  const head = `<rect x="88" y="128" width="24" height="34" fill="${skin}"/><ellipse cx="100" cy="100" rx="33" ry="40" fill="${skin}"/>`;
  const features = `<circle cx="88" cy="100" r="3.2" fill="#2B2B33"/><circle cx="112" cy="100" r="3.2" fill="#2B2B33"/>
    <path d="M90 118q10 8 20 0" fill="none" stroke="#9A4B44" stroke-width="3" stroke-linecap="round"/>`;
  // SVG paints later shapes over earlier ones, so the cloth comes first and the face on top of it.
  // `longHair` likewise puts the head between the hair behind it and the fringe.
  const covered = `<path d="M54 104c0-36 20-56 46-56s46 20 46 56c0 26-4 44-14 60H68c-10-16-14-34-14-60z" fill="${soft}" stroke="${ink}" stroke-opacity=".15"/>
    <ellipse cx="100" cy="102" rx="28" ry="35" fill="${skin}"/>`;
  const longHair = `<path d="M58 150c-8-60 4-100 42-100s50 40 42 100z" fill="${hair}"/>${head}<path d="M68 92c4-28 20-32 34-32 18 0 28 12 30 32-16-2-30-8-38-18-4 10-14 16-26 18z" fill="${hair}"/>`;
  const shortHair = `${head}<path d="M66 96c-4-34 14-46 34-46s38 12 34 46c-4-12-8-20-14-24-14 6-28 6-40 0-6 4-10 12-14 24z" fill="${hair}"/>`;
  const beard = man && !name.startsWith('boy') && seed % 2 === 1;
  return svg(
    200,
    200,
    `${ground(200, 200, [light, soft])}
    <path d="M30 200c4-34 30-46 70-46s66 12 70 46z" fill="${coat}"/>
    ${scarf ? covered : man ? shortHair : longHair}
    ${beard ? `<path d="M68 106c2 26 14 36 32 36s30-10 32-36c-6 10-16 12-32 12s-26-2-32-12z" fill="${hair}"/>` : ''}
    ${features}`,
  );
}

/** The plain silhouette of a person without a photo, which the app tints itself. */
const avatar = (): string =>
  svg(
    200,
    200,
    '<path fill="#9AA3AE" d="M100 40a34 34 0 1 1 0 68 34 34 0 0 1 0-68zM36 172c2-34 26-50 64-50s62 16 64 50z"/>',
  );

type BannerText = [headline: string, more: string];

const bannerTexts: Record<string, { ar: BannerText; en: BannerText; picture: string }> = {
  'talk-to-a-doctor': {
    ar: ['طبيب معك الآن', 'بمكالمة أو محادثة'],
    en: ['Talk to a doctor', 'By call or chat'],
    picture: 'telemedicine',
  },
  'family-record': {
    ar: ['ملف صحي واحد', 'لكل أفراد العائلة'],
    en: ['One health record', 'For the whole family'],
    picture: 'medical-records',
  },
  'diabetes-week': {
    ar: ['أسبوع السكري', 'فحص سكر الدم مجاناً'],
    en: ['Diabetes week', 'Free blood sugar test'],
    picture: 'diabetes-measure',
  },
  'pregnancy-weeks': {
    ar: ['رحلة حملك', 'أسبوعاً بأسبوع'],
    en: ['Your pregnancy', 'Week by week'],
    picture: 'pregnant',
  },
};

let font: string | undefined;

/** The app's own font. A picture can't use the page's, so it carries one. */
function fontFace(): string {
  font ??= readFileSync(require.resolve('@expo-google-fonts/tajawal/700Bold/Tajawal_700Bold.ttf'), 'base64');
  return `<style>@font-face{font-family:Tajawal;src:url(data:font/ttf;base64,${font})}</style>`;
}

/** A wide banner, or with "box" in its name one that fills the medium rectangle between texts. */
function banner(name: string): string {
  // The subject is matched lazily so that `-box` stays out of it: `diabetes-week-box-ar` gives
  // `diabetes-week`, `-box` and `ar`. A name that does not fit the pattern gets the default texts
  // in Arabic.
  const [, subject = '', shape, language] = /^(.+?)(-box)?-(ar|en)$/.exec(name) ?? [];
  const isEnglish = language === 'en';
  const texts = bannerTexts[subject] ?? { ar: ['قلفورا', ''], en: ['Qelvora', ''], picture: 'health' };
  const [headline, more] = isEnglish ? texts.en : texts.ar;
  // The colours come from the subject alone, so both languages and both shapes of a banner match.
  const [light, soft, ink] = colours(subject);
  const words = (x: number, y: number, look = '') =>
    `<g direction="${isEnglish ? 'ltr' : 'rtl'}" ${look} font-family="Tajawal" fill="${ink}">
      <text x="${x}" y="${y}" font-size="41">${headline}</text>
      <text x="${x}" y="${y + 48}" font-size="28" opacity=".85">${more}</text>
    </g>`;
  // The icon is 1.32 radii wide (48 × 0.0275) and starts 0.66 radii before the centre, which
  // centres it in the circle at any radius.
  const drawing = (x: number, y: number, radius: number) =>
    `<circle cx="${x}" cy="${y}" r="${radius}" fill="#fff" opacity=".6"/>
    <g transform="translate(${x - radius * 0.66} ${y - radius * 0.66}) scale(${radius * 0.0275})" style="color:${ink}">${icon(texts.picture)}</g>`;

  const picture = (height: number, content: string) =>
    svg(600, height, fontFace() + ground(600, height, [light, soft]) + content);
  if (shape) return picture(500, drawing(300, 190, 110) + words(300, 376, 'text-anchor="middle"'));
  // The Arabic layout mirrors the English one: 118 is 600 − 482 and 564 is 600 − 36. With
  // `direction="rtl"` the text starts at its right edge, so it runs inwards from 564.
  return picture(300, drawing(isEnglish ? 482 : 118, 150, 82) + words(isEnglish ? 36 : 564, 146));
}

/** The baby in a week of pregnancy, growing with it. */
function week(name: string): string {
  // Text without a number, and zero, count as week 1, and anything above 40 as week 40.
  const number = Math.min(40, Math.max(1, Number.parseInt(name, 10) || 1));
  // The scale grows evenly with the weeks. Week 28 gives 3.5, so the icon is 168 wide and `place`
  // is 66, which keeps it centred on 150.
  const size = 1.5 + number / 14;
  const place = 150 - size * 24;
  const cell =
    '<circle cx="24" cy="24" r="20" fill="currentColor" opacity=".3"/><circle cx="24" cy="24" r="8" fill="currentColor"/>';
  return svg(
    300,
    300,
    `${ground(300, 300, palettes[3])}<g transform="translate(${place} ${place}) scale(${size})" style="color:#C05B94">${number < 5 ? cell : icon('fetus')}</g>`,
  );
}

/** The ground of a package's card, in the colour that the name gives: `0B7F74`. */
function packageGround(name: string): string {
  // Nothing but six hex digits reaches the `fill` attribute. Any other name gets the ink of the
  // first palette.
  const color = /^[0-9a-f]{6}$/i.test(name) ? `#${name}` : palettes[0][2];
  return svg(
    600,
    360,
    `<defs><linearGradient id="g" y2="1"><stop stop-color="#fff" stop-opacity=".12"/><stop offset="1" stop-opacity=".22"/></linearGradient></defs>
    <rect width="600" height="360" fill="${color}"/><rect width="600" height="360" fill="url(#g)"/>
    <g fill="#fff" opacity=".07"><circle cx="560" cy="10" r="190"/><circle cx="560" cy="10" r="110"/><circle cx="20" cy="390" r="170"/></g>
    <path d="M0 250C140 190 260 330 600 200V360H0z" opacity=".08"/>`,
  );
}

const emblem = (name: string): string => svg(48, 48, `<g style="color:#fff">${icon(name)}</g>`);

/** The small sign of a way to pay. */
function mark(name: string): string {
  const [light, , ink] = colours(name);
  return svg(
    90,
    60,
    `<rect width="90" height="60" rx="10" fill="${light}"/><g transform="translate(21 6)" style="color:${ink}">${icon(name)}</g>`,
  );
}

/**
 * The keys are the KIND part of the path. A new kind needs just an entry here, and a kind without
 * one makes `picture` return undefined.
 */
const kinds: Record<string, (name: string) => string> = {
  topics: topic,
  faces: face,
  avatars: avatar,
  banners: banner,
  weeks: week,
  packages: packageGround,
  emblems: emblem,
  marks: mark,
};

/** The drawing at `/cdn/KIND/NAME.svg`. */
export const picture = (kind: string, name: string): string | undefined =>
  Object.hasOwn(kinds, kind) ? kinds[kind]?.(name) : undefined;

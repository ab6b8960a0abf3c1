import type { Page } from '@playwright/test';
import type Axe from 'axe-core';

import type { Stop } from './tours';

declare const axe: typeof Axe;

/** The waits double up to this one, which makes a little over two minutes. */
const LONGEST_WAIT = 64_000;
const SMALLEST_TARGET = 44;

/** Lets time pass while the screen shows that it is loading. */
export async function endlessLoading({ page, clock, visit }: Stop): Promise<string[]> {
  if (visit.isWaiting) return [];
  const spinners = page
    .locator('[role=progressbar]:not([aria-valuenow]), [aria-busy=true]')
    .filter({ visible: true });
  for (let wait = 1000; (await spinners.count()) > 0; wait *= 2) {
    if (wait > LONGEST_WAIT) return ['It never stops loading.'];
    await clock.jump(wait);
  }
  return [];
}

/** Whatever a screen says, in sight or to a screen reader. */
function shownTexts(page: Page): Promise<string[]> {
  return page.evaluate(() => {
    const texts = [...document.querySelectorAll('#root *')]
      .filter((element) => element.checkVisibility() && !element.closest('[aria-hidden=true]'))
      .flatMap((element) => [
        ...[...element.childNodes].map((node) => node instanceof Text && node.data),
        ...['aria-label', 'placeholder', 'alt'].map((name) => element.getAttribute(name)),
        element instanceof HTMLInputElement && element.type === 'text' && element.value,
      ])
      .map((text) => (text || '').trim());
    return [...new Set(texts)];
  });
}

/** Texts that are no words: keys without a text, places that were not filled, values that were missing. */
export async function rawTexts(page: Page): Promise<string[]> {
  const table = await page.evaluate(() => journeyHandle.texts());
  const units = ['mmHg', 'JOD', 'SAR'];
  // Some texts are the servers' own words, by which they are looked up.
  const words = new Set([
    ...units,
    ...Object.values(table).flatMap((text) => [text, ...(text?.split(' ') ?? [])]),
  ]);
  const isKey = (text: string) =>
    !words.has(text) &&
    (/^[a-z]{2,}(?:[A-Z][a-z]+)+\w*$|^[A-Za-z]+(?:_[A-Za-z\d]+)+$/.test(text) || Object.hasOwn(table, text));
  const isUnfilled = (text: string) =>
    /(?<!\d)%\d(?![\dA-F])|\b(?:undefined|null|NaN|Invalid Date)\b|\[object /.test(text);

  const texts = await shownTexts(page);
  return texts.filter((text) => isKey(text) || isUnfilled(text)).map((text) => `Raw text "${text}"`);
}

/** Names and codes that are written so in Arabic too. */
const LATIN_IN_ARABIC =
  /^(PDF|JPEG|PNG|CVV|GPS|BMI|STC|HbA|iOS|MM|YY|xxxx|EN|English|Gmail|Google|Facebook|Visa|Mastercard)$/;

/** Words of the app's own that an Arabic reader may not be able to read. What the service sends is its own matter. */
export async function latinWords({ page, given }: Stop): Promise<string[]> {
  const sent = await given();
  const isOwn = (word: string) => !LATIN_IN_ARABIC.test(word) && !sent.includes(word);
  const texts = await shownTexts(page);
  return texts
    .filter((text) => !/@|\w\.\w+\//.test(text) && text.match(/[A-Za-z]{2,}/g)?.some(isOwn))
    .map((text) => `Latin letters in "${text}"`);
}

/** Texts and controls that reach past a side of the screen, and controls that are too small for a finger. */
export function layoutFaults(page: Page): Promise<string[]> {
  return page.evaluate((smallest) => {
    const CONTROLS =
      'input, textarea, select, button, [role=button], [role=checkbox], [role=radio], [role=switch], [role=tab]';
    const width = document.documentElement.clientWidth;
    const nameOf = (element: Element) =>
      `"${(element.ariaLabel || element.textContent || element.outerHTML).slice(0, 60)}"`;
    const hasText = (element: Element) =>
      [...element.childNodes].some((node) => node instanceof Text && node.data.trim());
    const slides = (element: Element | null): boolean =>
      element !== null &&
      (/auto|scroll/.test(getComputedStyle(element).overflowX) ||
        element.ariaRoleDescription === 'carousel' ||
        slides(element.parentElement));

    const faults = document.documentElement.scrollWidth > width ? ['The page scrolls sideways.'] : [];
    for (const element of document.querySelectorAll('#root *')) {
      const isControl = element.matches(CONTROLS);
      if (!(isControl || hasText(element)) || !element.checkVisibility({ opacityProperty: true })) continue;
      const box = element.getBoundingClientRect();
      if ((box.left < -1 || box.right > width + 1) && !slides(element.parentElement)) {
        faults.push(`${nameOf(element)} reaches past the side: from ${box.left} to ${box.right}.`);
      }
      const isPressed =
        isControl && !element.matches('input, textarea') && getComputedStyle(element).display !== 'inline';
      if (isPressed && Math.min(box.width, box.height) < smallest - 0.5) {
        faults.push(`${nameOf(element)} is too small for a finger: ${box.width} × ${box.height}.`);
      }
    }
    return faults;
  }, SMALLEST_TARGET);
}

/** The serious and critical findings of axe. */
export async function accessibilityFaults(page: Page): Promise<string[]> {
  if (!(await page.evaluate(() => 'axe' in window)))
    await page.addScriptTag({ path: require.resolve('axe-core/axe.min.js') });

  return page.evaluate(async () => {
    const pen = new OffscreenCanvas(1, 1).getContext('2d');
    const asHex = (value: unknown) =>
      pen && Object.assign(pen, { fillStyle: '#fff' }, { fillStyle: value }).fillStyle;
    const themeColours = new Set<unknown>(['#ffffff', ...journeyHandle.themeValues().map(asHex)]);
    // The one exception: the theme's colours are fixed, whatever their contrast to each other.
    const isContrastOfThemeColours = ({ any: [check] }: Axe.NodeResult) =>
      check?.id === 'color-contrast' &&
      themeColours.has(check.data.fgColor) &&
      themeColours.has(check.data.bgColor);

    // Joined Arabic letters are words, where axe would take them for an icon.
    axe.configure({ checks: [{ id: 'label-content-name-mismatch', options: { pixelThreshold: Infinity } }] });
    // Axe reads the lines of a control without a gap between them.
    const gaps = [...document.querySelectorAll('[aria-label] div')].map((line) =>
      line.appendChild(new Text(' ')),
    );
    const { violations } = await axe.run(document, {
      resultTypes: ['violations'],
      iframes: false,
      preload: false,
      rules: { 'label-content-name-mismatch': { enabled: true } },
    });
    for (const gap of gaps) gap.remove();

    return violations.flatMap(({ id, nodes }) =>
      nodes
        .filter((node) => /serious|critical/.test(node.impact ?? '') && !isContrastOfThemeColours(node))
        .map(({ html, failureSummary = '' }) => {
          const element = html.replace(/ (?:class|style)="[^"]*"/g, '').slice(0, 200);
          return `${id}: ${element} ${failureSummary.split('\n')[1]?.trim()}`;
        }),
    );
  });
}

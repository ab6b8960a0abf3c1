/*
 * Draws the store's pictures as SVG on request instead of reading them from disk. `storePictures`
 * takes the kind and name from the path; a product's name goes to `productPicture`, which finds
 * the product by its SKU, draws its package in the brand's colour and writes the brand and print
 * on it. Any other kind is answered with an icon in a frame of its own.
 */
import { Hono } from 'hono';

import { icon } from '../pictures';
import { productOf } from './catalogue';
import { brands } from './shelves';

/**
 * Attributes to put inside a shape's tag: black at 8 percent darkens whatever colour lies under
 * it.
 */
const SHADE = 'fill="#000" opacity=".08"';

/** Each package in a colour, standing on the line y = 330. `top` is where its print begins. */
const packages = {
  // The print needs room down to `top` + 74, where the last small line of the front lies. Here
  // that is 270, and the white label ends at 292.
  bottle: (colour: string) => ({
    top: 196,
    body: `<rect x="158" y="72" width="84" height="40" rx="8" fill="#fff"/>
      <path d="M172 80v24M186 80v24M200 80v24M214 80v24M228 80v24" stroke="#000" opacity=".1" stroke-width="3"/>
      <path d="M166 112h68v10q40 8 40 44v144q0 20-20 20H146q-20 0-20-20V166q0-36 40-44z" fill="${colour}"/>
      <rect x="126" y="170" width="148" height="122" fill="#fff"/><path d="M256 130q18 12 18 36v144q0 20-18 20z" ${SHADE}/>`,
  }),
  box: (colour: string) => ({
    top: 200,
    body: `<path d="m116 122 22-22h168l-22 22zM284 122l22-22v208l-22 22z" fill="${colour}" opacity=".7"/>
      <rect x="116" y="122" width="168" height="208" fill="#fff"/>
      <path d="M116 122h168v34q-84 26-168 8zM116 312q84-26 168-8v26H116z" fill="${colour}"/>`,
  }),
  tube: (colour: string) => ({
    top: 140,
    body: `<path d="M130 84h140l-28 204h-84z" fill="#fff"/><rect x="128" y="70" width="144" height="16" rx="3" fill="${colour}"/>
      <path d="M151 236q50 22 98-2l-7 54h-84z" fill="${colour}" opacity=".35"/>
      <rect x="156" y="286" width="88" height="44" rx="8" fill="${colour}"/><path d="M256 86h14l-28 200h-9z" ${SHADE}/>`,
  }),
  jar: (colour: string) => ({
    top: 216,
    body: `<rect x="112" y="176" width="176" height="154" rx="26" fill="#fff"/>
      <rect x="106" y="130" width="188" height="56" rx="12" fill="${colour}"/>
      <path d="M268 186h20v118q0 22-20 26z" ${SHADE}/><rect x="120" y="142" width="70" height="8" rx="4" fill="#fff" opacity=".4"/>`,
  }),
  pump: (colour: string) => ({
    top: 204,
    body: `<path d="M200 116V78h-46v10" fill="none" stroke="#fff" stroke-width="14" stroke-linecap="round" stroke-linejoin="round"/>
      <rect x="176" y="108" width="48" height="30" rx="5" fill="#fff"/><rect x="136" y="134" width="128" height="196" rx="28" fill="${colour}"/>
      <rect x="146" y="178" width="108" height="120" rx="14" fill="#fff"/>`,
  }),
  // The screen ends at 240, and the last small line lies at 146 + 74 = 220, clear of the button.
  device: (colour: string) => ({
    top: 146,
    body: `<rect x="108" y="92" width="184" height="238" rx="34" fill="#fff"/>
      <rect x="126" y="116" width="148" height="124" rx="16" fill="${colour}" opacity=".14"/>
      <circle cx="200" cy="284" r="24" fill="${colour}"/><path d="M200 274v20" stroke="#fff" stroke-width="5" stroke-linecap="round"/>
      <circle cx="148" cy="284" r="10" ${SHADE}/><circle cx="252" cy="284" r="10" ${SHADE}/>`,
  }),
};

/**
 * Taken from the drawings themselves, so an item on a shelf can't name a kind that has none.
 */
export type Package = keyof typeof packages;

const words = (content: string, y: number, size: number, colour: string) =>
  `<text x="200" y="${y}" text-anchor="middle" font-family="sans-serif" font-weight="700" font-size="${size}" fill="${colour}">${content}</text>`;

const smallPrint = (y: number, lines: number) =>
  `<path d="M166 ${y}${'h68m-68 12'.repeat(lines)}" stroke="#D1D1D3" stroke-width="4" stroke-linecap="round"/>`;

/** `VIT-01` is the product from the front; `VIT-01-back` and `VIT-01-close` are its other views. */
function productPicture(name: string): string | undefined {
  // A name of another shape gives no SKU, so no product is found and the caller answers with a
  // 404.
  const [, sku, view] = /^(\w+-\d+)(?:-(\w+))?$/.exec(name) ?? [];
  const product = productOf(sku);
  if (!product) return undefined;
  const { colour } = brands[product.brand];
  const { body, top } = packages[product.kind](colour);
  // Longer prints get smaller letters: "D3" would get 72.5 and is held at 36, while "Multi" gets
  // 145 / 5 = 29.
  const size = Math.min(36, 145 / product.print.length);
  const print =
    view === 'back'
      ? smallPrint(top + 22, 5)
      : words(product.print, top + 44, size, '#2B2B3A') + smallPrint(top + 62, 2);
  // The close view is the front seen through a smaller window: a bottle's starts at 196 - 80 =
  // 116, and its 220 units fill the 400 pixels.
  const frame = view === 'close' ? `90 ${top - 80} 220 220` : '0 0 400 400';
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${frame}" width="400" height="400">
    <rect width="400" height="400" fill="#fff"/><rect width="400" height="400" fill="${colour}" opacity=".16"/>
    <circle cx="200" cy="205" r="140" fill="${colour}" opacity=".1"/><ellipse cx="204" cy="332" rx="104" ry="9" ${SHADE}/>
    ${body}${words(product.brand, top + 4, 17, colour)}${print}</svg>`;
}

/** The pictures of the store's web site. */
export function storePictures() {
  const routes = new Hono();
  routes.get('/:kind/:name', (c) => {
    const name = c.req.param('name').replace(/\.svg$/, '');
    const drawing =
      c.req.param('kind') === 'product'
        ? productPicture(name)
        : `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48" width="96" height="96">${icon(name)}</svg>`;
    // Just a product can be missing here, since an icon's frame is never an empty string.
    return drawing
      ? c.body(drawing, 200, { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=3600' })
      : c.notFound();
  });
  return routes;
}

import { fullImageLink } from '#/core/links/addresses';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { type IconName, iconNamed } from '#/ui/icons/registry';

/** The picture of a way of paying. */
type ProviderInfo = (
  | { type: 'svg'; source: IconName | undefined }
  | { type: 'image'; source: { uri: string } }
) & {
  resizeMode?: 'contain';
  style?: { width: number; height: number; marginTop?: number };
  isAppleOrGooglePay?: boolean;
};

const picture = (uri: string): ProviderInfo => ({ type: 'image', source: { uri } });
const drawing = (source: IconName | undefined): ProviderInfo => ({ type: 'svg', source });

const processorMark = { resizeMode: 'contain', isAppleOrGooglePay: true } as const;

/** Methods that the app has a picture of, whatever the server sends. */
const ownPictures = new Map<string | undefined, ProviderInfo>([
  ['efawateercom', drawing('payment_efawateercom_logo')],
  ['paypal', { ...drawing('ic_paypal_new1'), style: { width: 40, height: 40 } }],
  ['AyMakan', drawing('ic_cash_on_delivery')],
  [
    'credit_card_checkout_3',
    { ...drawing('ic_pay_with_apple'), ...processorMark, style: { width: 140, height: 40, marginTop: 8 } },
  ],
]);

export function extractProviderInfo({ key, image, operator, partner }: PlanPaymentOption): ProviderInfo {
  const own = ownPictures.get(key);
  if (own) return own;
  // A phone draws no SVG from an address, and the server keeps a PNG beside each.
  if (operator?.image_url) return picture(fullImageLink(operator.image_url.replace('.svg', '.png')));
  if (key === 'partner_coupon' && partner?.logo) return picture(partner.logo);

  const base = image ? picture(image) : drawing(iconNamed(`payment_icon_${key}`));
  if (key === 'credit_card_checkout_1')
    return { ...base, ...processorMark, style: { width: 90, height: 24 } };
  return key === 'credit_card_checkout_2' ? { ...base, ...processorMark } : base;
}

import { isRTL } from '#/platform/language.web';
import type { ApplePayment, ApplePayRequest, GooglePayRequest, SummaryItem } from './wallets';

export type { ApplePayment, ApplePayRequest, GooglePayRequest, SummaryItem } from './wallets';

const choices = [
  { id: 'pays', ar: 'الدفع', en: 'Pay' },
  { id: 'noFunds', ar: 'الدفع ببطاقة بلا رصيد', en: 'Pay with a card that has no funds' },
  { id: 'cancel', ar: 'إلغاء', en: 'Cancel' },
];

const SHEET = `margin: auto auto 0; width: 100%; max-width: 480px; box-sizing: border-box; padding: 24px 20px 12px;
  border: 0; border-radius: 20px 20px 0 0; font: 17px Tajawal-Medium, sans-serif; text-align: center`;
const BUTTON = `width: 100%; min-height: 48px; margin-bottom: 10px; font: inherit; border: 1px solid #D1D1D3;
  border-radius: 12px; background: white; color: black`;

function element<Tag extends 'dialog' | 'p' | 'button'>(tag: Tag, style: string, text = '') {
  const made = document.createElement(tag);
  made.style.cssText = style;
  made.textContent = text;
  return made;
}

/** A browser has no phone's wallet. This sheet gives what the local service takes for a sealed card. */
function showSheet(wallet: string, { label, amount }: SummaryItem, currency: string): Promise<string | null> {
  const sheet = element('dialog', SHEET);
  sheet.dataset.testid = 'wallet_sheet';
  sheet.ariaLabel = wallet;
  sheet.append(
    element('p', 'margin: 0; color: #74747C; direction: ltr', `${wallet} · ${label}`),
    element('p', 'margin: 12px 0 20px; font-size: 28px; direction: ltr', `${amount} ${currency}`),
  );
  for (const { id, ar, en } of choices) {
    const look = id === 'pays' ? `${BUTTON}; background: black; color: white` : BUTTON;
    const button = element('button', look, isRTL() ? ar : en);
    button.dataset.testid = `wallet_${id}`;
    button.onclick = () => sheet.close(id === 'cancel' ? '' : id);
    sheet.append(button);
  }
  // Escape closes the sheet alone, not the screen behind it too.
  sheet.onkeydown = (event) => event.stopPropagation();
  document.body.append(sheet);
  sheet.showModal();
  return new Promise((resolve) => {
    sheet.onclose = () => {
      sheet.remove();
      resolve(sheet.returnValue ? JSON.stringify({ card: sheet.returnValue, amount, currency }) : null);
    };
  });
}

export const canMakeApplePayments = async (): Promise<boolean> => true;

export async function requestApplePay(request: ApplePayRequest): Promise<ApplePayment> {
  const token = await showSheet('Apple Pay', request.paymentSummaryItems[0], request.currencyCode);
  if (!token) throw new Error('The member closed the sheet.');
  return { token, complete: async () => {} };
}

export const requestGooglePay = ({ total, currencyCode }: GooglePayRequest): Promise<string | null> =>
  showSheet('Google Pay', total, currencyCode);

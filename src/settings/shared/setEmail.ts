/*
 * Sends one subscription request to the newsletter service and turns its outcome into true or
 * false.
 */
import { Constants, deployment } from '#/core/settings/constants';
import { pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { within } from '#/core/utils/within';
import { httpFetch } from '#/platform/network/http';
import { showSuccessMessage } from '#/ui/overlays/responses';

const LONGEST_WAIT_MS = 30_000;

/** Puts an address on the edition's mailing list, and says so. Of a failure only the caller hears. */
export async function setEmail(email_address: string): Promise<boolean> {
  const { newsletterHost, newsletterList, pregnancyNewsletterList } = deployment;
  // The pregnancy edition has a separate list, and the path below names the one chosen here.
  const list = pregnancyValue(pregnancyNewsletterList, newsletterList);
  const request = httpFetch(`https://${newsletterHost}/3.0/lists/${list}/members`, {
    method: 'POST',
    headers: {
      Authorization: `Basic ${Constants.MAILCHIMP_TOKEN ?? ''}`,
      Accept: 'application/json',
      'Content-Type': 'application/json',
    },
    body: JSON.stringify({ email_address, status: 'subscribed' }),
  });
  // A lost connection and a wait of over 30 seconds both become undefined, which the next line
  // turns into the same false as a refused request.
  const response = await within(LONGEST_WAIT_MS, request).catch(() => undefined);
  if (!response?.ok) return false;
  showSuccessMessage({ message: t('success_new_letter') });
  return true;
}

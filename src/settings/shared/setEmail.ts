import { Constants, deployment } from '#/core/settings/constants';
import { pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { httpFetch } from '#/platform/network/http';
import { showSuccessMessage } from '#/ui/overlays/responses';

/** Puts an address on the edition's mailing list, and says so. A failure stays silent. */
export async function setEmail(email_address: string): Promise<void> {
  const { newsletterHost, newsletterList, pregnancyNewsletterList } = deployment;
  const list = pregnancyValue(pregnancyNewsletterList, newsletterList);
  try {
    const { ok } = await httpFetch(`https://${newsletterHost}/3.0/lists/${list}/members`, {
      method: 'POST',
      headers: {
        Authorization: `Basic ${Constants.MAILCHIMP_TOKEN ?? ''}`,
        Accept: 'application/json',
        'Content-Type': 'application/json',
      },
      body: JSON.stringify({ email_address, status: 'subscribed' }),
    });
    if (ok) showSuccessMessage({ message: t('success_new_letter') });
  } catch {
    // The service can't be reached. The user may subscribe again.
  }
}

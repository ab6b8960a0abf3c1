import type { SignInNavigation } from '#/account/types';
import { queryOf } from '#/core/links/addresses';
import { Constants, deployment } from '#/core/settings/constants';
import { upward } from '#/core/upward';
import { keyValue } from '#/platform/storage/keyValue';

const CAMPAIGNS = ['Magic_link', 'CoronaRecommendation'];

/** The link that led to the app's installation may sign its user in. It is tried once, at the first sign-in. */
export async function followInstallLink(navigation: SignInNavigation): Promise<void> {
  if ((await keyValue.get('@ShowRegistrationOnOpen')) !== 'yes') return;
  await keyValue.set('@ShowRegistrationOnOpen', 'no');

  const { campaign = '', creative } = Constants.adjustData;
  if (!creative || !CAMPAIGNS.includes(campaign)) return;
  const link = creative.includes(deployment.shortLinkHost) ? queryOf(creative).get('link') : creative;
  if (link) upward.handleHashInfo(link, navigation);
}

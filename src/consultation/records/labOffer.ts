import { openWebAddress } from '#/core/links/openWebAddress';
import { deployment } from '#/core/settings/constants';

/** A build may go without the offer of a home visit for lab tests. */
export const hasLabOffer = (): boolean => deployment.labOfferLink !== '';

export const openLabOffer = (): void => void openWebAddress(deployment.labOfferLink);

import { hostOf } from '#/core/links/addresses';
import { type DirectoryLocation, LocationType } from '#/core/records/directory';
import { deployment } from '#/core/settings/deployment';
import { openLink } from '#/directory/openLink';
import { isRTL } from '#/platform/language';
import { links } from '#/platform/links/links';
import type { IconName } from '#/ui/icons/registry';
import { openMap, positionOf } from './maps';

/** One way to reach a place. */
export type LocationRow = {
  icon: IconName;
  details: string;
  /** Absent for an address that is on no map. */
  action?: () => void;
};

type Way = {
  icon: IconName;
  text?: string | null;
  open?: (text: string) => void;
  /** What analytics call a press on it. */
  event?: string;
};

export function locationRows(place: DirectoryLocation, track: (event: string) => void): LocationRow[] {
  const position = positionOf(place);
  const { facebookAddress, twitterAddress } = deployment;
  const ways: Way[] = [
    { icon: 'ic_phone2', text: place.phone_1 || place.phone_2, open: call },
    {
      icon: String(place.location_type_id) === LocationType.doctor ? 'ic_address' : 'ic_about_location',
      // A doctor without an English one has the way to the map by the Arabic.
      text: (!isRTL() && place.address_en) || place.address,
      open: position && (() => openMap(position)),
    },
    { icon: 'ic_about_link', text: place.website, open: openLink },
    { icon: 'ic_email_arrow', text: place.email, open: writeTo, event: 'Doctor Email Clicked' },
    {
      icon: 'facebook',
      text: place.face_book,
      open: onNetwork(facebookAddress, '/profile.php?id='),
      event: 'Doctor Facebook Clicked',
    },
    {
      icon: 'ic_about_twitter',
      text: place.twitter,
      open: onNetwork(twitterAddress, '/'),
      event: 'Doctor Twitter Clicked',
    },
    { icon: 'youtube', text: place.youtube, open: openLink },
    { icon: 'linkedin', text: place.linked_in, open: openLink },
    { icon: 'ic_about_instagram', text: place.instagram, open: openLink },
  ];
  return ways.flatMap(({ icon, text, open, event }) => {
    const details = String(text ?? '').trim();
    const action = () => {
      open?.(details);
      if (event) track(event);
    };
    return details ? [{ icon, details, action: open && action }] : [];
  });
}

const call = (phone: string) => links.open(`tel:${phone.replace(/\s/g, '')}`);

/** Encoded, so that an address can't bring further receivers or a text with it. */
const writeTo = (email: string) => links.open(`mailto:${encodeURIComponent(email).replace('%40', '@')}`);

/** A text that names the network is a link; any other is an account there. */
const onNetwork = (address: string, path: string) => (text: string) => {
  const domain = hostOf(address).replace(/^www\./, '');
  openLink(text.toLowerCase().includes(domain) ? text : `${address}${path}${encodeURIComponent(text)}`);
};

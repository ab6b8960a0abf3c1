import { fullImageLink, isWebAddress } from '#/core/links/addresses';
import { Avatar } from './Avatar';

/** A doctor's round photo. Some records name it by its path on the web site. */
export function DoctorPhoto({ image, size }: { image?: string | null; size: number }) {
  const url = image && !isWebAddress(image) ? fullImageLink(image) : image;
  return <Avatar url={url} size={size} figure="ic_blue_doctor" />;
}

import { DoctorLine } from '#/ui/people/DoctorLine';
import { Picture } from './Picture';

export type Named = { picture?: string | null; name?: string; about?: string | null };

/** A doctor or a clinic as the directory shows them. */
export function NameRow({ picture, name, about, size }: Named & { size: number }) {
  return (
    <DoctorLine
      picture={<Picture url={picture} icon={picture ? undefined : 'ic_daleel_doctor'} size={size} />}
      name={name}
      about={about}
    />
  );
}

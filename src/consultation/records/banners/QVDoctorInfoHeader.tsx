import { specialtyOf } from '#/consultation/shared/consultationRecord';
import { heldText } from '#/consultation/shared/consultationTime';
import type { Doctor } from '#/core/records/consultations';
import type { Moment } from '#/core/records/moments';
import { Detail } from '#/ui/frame/Detail';
import { DoctorLine } from '#/ui/people/DoctorLine';

type Props = {
  locationData?: Doctor | null;
  consultationDate?: Moment | null;
  /** Without the doctor's specialty. */
  newDesign?: boolean;
};

/** The strip at the top of a banner: who the doctor was, and when. */
export function QVDoctorInfoHeader({ locationData, consultationDate, newDesign }: Props) {
  return (
    <DoctorLine
      image={locationData?.imageLink || locationData?.image}
      name={locationData?.name}
      about={newDesign ? undefined : specialtyOf(locationData)}
    >
      <Detail icon="ic_clock_reskin2" text={heldText(consultationDate)} />
    </DoctorLine>
  );
}

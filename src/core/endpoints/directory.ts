/*
 * Declares the requests for finding doctors and places, booking appointments, and exchanging files
 * with clinics on a timeline. Appointments and visits each have a subject of their own, so a
 * booking or a shared file makes the matching reads old. Booking, cancelling, sharing and replying
 * each say how to read the server's state afterwards and how to recognise their own result there.
 * The reads they use are the ordinary ones that are also exported.
 */
import type {
  BookingSlotDay,
  FacilitiesBody,
  TimelineAttachment,
  TimelineItem,
} from '#/core/records/clinics';
import type { Doctor, Shift } from '#/core/records/consultations';
import type {
  Appointment,
  DirectoryLocation,
  LocationFacets,
  LocationHit,
  Specialty,
} from '#/core/records/directory';
import { dayAndHour } from '#/core/time/moments';
import { isSameId } from '#/core/utils/ids';
import { about, api, type PathValue } from './endpoint';
import { once } from './once';

const ofAppointments = about('appointments');
const ofVisits = about('visits');
const published = about('published');

export const getLocations = api.list('locations')<Doctor>;
export const getLocationSearch = published.list('locations/elastic-search')<LocationHit>;
/** The same search with `facet`, which counts the hits in place of listing them. */
export const getLocationFacets = published.get('locations/elastic-search')<LocationFacets>;
export const getLocation = published.get('locations/{id}')<Doctor & DirectoryLocation>;
export const getLocationByMemberId = api.get('locations/view-by-member/{id}')<DirectoryLocation>;
export const getSpecialities = api.list('specialties')<Specialty>;
/**
 * Filed under consultations, so a booked or cancelled consultation makes the shifts old.
 */
export const getShiftsByDate = about('consultations').get('locations/date-available-shifts')<{
  shifts?: Shift[];
}>;
/**
 * Under the same subject as the bookings, because taking or cancelling an appointment changes
 * which slots are free.
 */
export const getBookingSlots = ofAppointments.get('locations/available-slots/{location_id}')<BookingSlotDay>;
type SentBooking = {
  location_id: number | string;
  date?: string;
  slot_from?: string;
};
/**
 * A booking is found among the open appointments by its place and start. The start is compared as
 * a prefix, so a `slot_from` of '09:30' also fits a time that goes on with seconds. The `expand`
 * is needed, since without the location there is no id to compare.
 */
export const bookAppointment = once(
  ofAppointments.post('appointments')<Appointment>,
  () => getOpenAppointments('location'),
  (all, { location_id, date, slot_from }: SentBooking) =>
    all.find(
      ({ appointment_date, location }) =>
        dayAndHour(appointment_date).join(' ').startsWith(`${date} ${slot_from}`) &&
        isSameId(location?.location_id ?? location?.id, location_id),
    ),
  { name: 'bookAppointment' },
);
export const appointmentInfo = ofAppointments.get('appointments/{id}')<Appointment>;
/**
 * A change of status and not a DELETE: the appointment can still be read by its id afterwards, and
 * its status shows whether the cancelling took place.
 */
export const cancelAppointment = once(
  ofAppointments.put('appointments/{id}')<Appointment>,
  ({ id }: { id: PathValue; status: 'cancelled'; reason: string }) => appointmentInfo({ id }),
  (appointment) => appointment.status === 'cancelled' && appointment,
  { name: 'cancelAppointment', apartBy: ['id'] },
);
export const appointmentList = ofAppointments.list('appointments')<Appointment>;
export const getAppointments = ofAppointments.list('appointments')<Appointment>;
/** The visits that the member still has ahead, the next one first. */
export const getOpenAppointments = (expand: string) =>
  getAppointments({
    expand,
    sort: 'appointment_date',
    filter: { status: { in: ['pending', 'confirmed'] }, visit_status: 'uncompleted' },
  });
export const getFacilities = ofVisits.get('clinic/facilities/{phr_id}/patient-facilities')<FacilitiesBody>;
/**
 * The payload fills both places: `phr_id` 4 and `facility_id` 9 give
 * `clinic/timeline/4/facilities/9/timeline`. If either is missing, nothing is sent and the reply
 * is a 404.
 */
export const getTimeLine = ofVisits.list(
  'clinic/timeline/{phr_id}/facilities/{facility_id}/timeline',
)<TimelineItem>;
/**
 * Ids are compared as text, so 7 fits '7'. The item may hold further files, but one without
 * attachments fits no id. An empty `ids` fits whatever item it is tried on.
 */
const holdsFiles = ({ attachments }: Pick<TimelineItem, 'attachments'>, ids: unknown[]) =>
  ids.every((id) => attachments?.some((file) => String(file.id) === String(id)));
type SentFiles = { phr_id?: PathValue; facility_id?: PathValue; attachment_ids: unknown[] };
/**
 * Shared files are looked for among ten items of the same patient and facility, sorted by when
 * they were submitted. One item has to hold all the sent files; finding them spread over several
 * is not enough.
 */
export const shareTimeLineFiles = once(
  ofVisits.post('clinic/timeline/share-files')<unknown>,
  ({ phr_id, facility_id }: SentFiles) =>
    getTimeLine({ phr_id, facility_id, expand: 'attachments', sort: '-submitted_at', 'per-page': 10 }),
  (items, { attachment_ids }) => items.find((item) => holdsFiles(item, attachment_ids)),
  { name: 'shareTimeLineFiles', apartBy: ['phr_id', 'facility_id'] },
);
/**
 * Uploading belongs to no subject, as the file is not on a timeline until `shareTimeLineFiles` or
 * `saveTimeLineComments` sends its id.
 */
export const uploadTimeLine = api.post('clinic/timeline/upload-attachment', {
  args: 'file',
  fileKey: 'attachment',
})<TimelineAttachment>;

/**
 * The `id` in the payload is the timeline item that is answered. `facility` is taken out before
 * this is called, so the server doesn't receive it.
 */
const addTimeLineComment = ofVisits.post('clinic/timeline/{id}/add-comment')<{ comment?: string | null }>;
type SentReply = { id: PathValue; phr_id: PathValue; comment: string; attachment_ids: unknown[] };

/** Answers a clinic's request with files. The clinic is only named to find the answer again. */
export const saveTimeLineComments = once(
  ({ facility, ...reply }: SentReply & { facility: PathValue }) => addTimeLineComment(reply),
  ({ phr_id, facility }) =>
    getTimeLine({
      phr_id,
      facility_id: facility,
      expand: 'timeLineItemComments,timeLineItemComments.attachments',
      sort: '-submitted_at',
      'per-page': 50,
    }),
  (items, { id, comment, attachment_ids }) => {
    // An item that is not among the fifty read gives `undefined`, and the reply then counts as not
    // found.
    const replies = items.find((item) => isSameId(item.id, id))?.timeLineItemComments;
    // A reply is recognised by its files, not by its text, and a single reply must hold all of
    // them. What is returned is the comment as it was sent, in the shape of the server's answer.
    return replies?.some((reply) => holdsFiles(reply, attachment_ids)) && { comment };
  },
  { name: 'saveTimeLineComments', apartBy: ['id'] },
);

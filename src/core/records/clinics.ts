import type { DirectoryLocation } from './directory';
import type { PlaceTime } from './moments';

type Id = number | string;

export type VisitType = 'Walk-in' | 'Video';

/** Its times are "HH:mm". */
export type BookingSlot = {
  slot_from: string;
  slot_to: string;
  /** 1 is free, 0 taken. */
  status: number | string;
};

export type BookingSlotDay = {
  current_date?: string;
  /** As the server words it. */
  current_date_formatted?: string;
  next_date?: string | null;
  prev_date?: string | null | false;
  slots?: BookingSlot[];
};

/** A clinic in which a person was seen. */
export type ClinicFacility = {
  id?: Id;
  name?: string;
  avatar?: string | null;
  about?: string | null;
  /** The id is that of the doctor's own account. */
  firstStaff?: { qelvora_user_id?: Id | null } | null;
  /** The app's own: that doctor's place in the directory. */
  locationInfo?: DirectoryLocation;
};

/** The server sends the clinics bare, or under `data`. */
export type FacilitiesBody = ClinicFacility[] | { data?: ClinicFacility[] };

export const TimelineType = { note: 2, medications: 3, labs: 7, files: 13 } as const;

export type TimelineAttachment = { id?: Id; file_name?: string; fileUrl?: string };

type TimelineNote = {
  /** "comment" is a written note. With any other, `comment` is the link of a video visit. */
  comment_type?: string;
  comment?: string;
};

export type TimelineMedication = {
  medication?: { name?: string } | null;
  dose?: string | null;
  duration?: string | null;
  frequency?: string | null;
};

/** What a clinic has recorded of a person, or what the person has sent it. */
export type TimelineItem = {
  id: Id;
  time_line_item_type_id?: Id;
  submitted_at?: PlaceTime;
  relativeModel?: TimelineNote | { facilityLabTest?: { name?: string } | null }[] | null;
  patientMedications?: TimelineMedication[] | null;
  attachments?: TimelineAttachment[] | null;
  /** The patient's replies. */
  timeLineItemComments?: { attachments?: TimelineAttachment[] | null }[] | null;
};

import type { Dayjs } from 'dayjs';
import { type Dismissal, hiddenBanners } from '#/consultation/records/banners/hideBanner';
import {
  fateOf,
  fetchScheduledConsultation,
  type InboxRow,
  markReplaced,
  PROGRAMME,
  readPage,
} from '#/consultation/records/inbox/inboxRequests';
import { isCallCompleted, wasMissed } from '#/consultation/shared/consultationRecord';
import { type Consultation, heldAt, recommendedAt } from '#/core/records/consultations';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { hasLeftFamily } from '#/core/session/family';
import { serverNow } from '#/core/session/serverClock';
import { t } from '#/core/text/translate';
import { namedDay } from '#/core/utils/dates';
import { dayOf, today } from '#/core/utils/days';
import { isSameId } from '#/core/utils/ids';
import { localMoment } from '#/core/utils/moments';

const FOLLOW_UP_MS = 30 * 86_400_000;
/** By their categories. */
const NEVER_FOLLOWED_UP = [PROGRAMME, 2];

export type FollowUps = {
  /** Nobody has two. No doctor may have come to it. */
  booked?: Consultation;
  /** Were booked, and have been missed, cancelled or moved. Who has waited for one learns it from nobody else. */
  lost: InboxRow[];
  /** What the doctors have advised and nobody has had or booked since, the one that is due first before the others. */
  advised: Consultation[];
  /** The latest consultations of the family as it is now, from which this was read. */
  rows: InboxRow[];
};

/**
 * Whether it is recent enough to be followed up, and its patient still of the family. Advice stands from its day on, which
 * may be months later.
 */
export function isStillFollowed(record: Consultation): boolean {
  if (hasLeftFamily(record.phr_id)) return false;
  const held = localMoment(heldAt(record)).valueOf();
  const since = Math.max(held, advisedDay(record)?.valueOf() ?? held);
  return serverNow() - since <= FOLLOW_UP_MS;
}

export const mayFollowUp = (record: Consultation): boolean =>
  isCallCompleted(record) &&
  isStillFollowed(record) &&
  !NEVER_FOLLOWED_UP.includes(Number(record.qvo_consultation_category_id));

/** The day on which the doctor wants to hear again, counted from when he wrote so. Nothing where he named none. */
export function advisedDay(record: Consultation): Dayjs | undefined {
  const days = Number(record.recommendationInfo?.reminder?.number_of_days);
  const written = dayOf(localMoment(recommendedAt(record)));
  return days && written.isValid() ? written.add(days, 'day') : undefined;
}

/** From the day before: once the advised day has come, it can't be booked any more. */
export const isDue = (record: Consultation): boolean => !advisedDay(record)?.isAfter(today().add(1, 'day'));

export function sayAdvice(record: Consultation): string {
  const day = advisedDay(record);
  if (!day) return t('followUpCtaDescription');
  return day.isAfter(today()) ? t('followUpOnDay', namedDay(day)) : t('followUpIsDue');
}

/** The day on which a "not now" has passed. */
export const comesAgainOn = (record: Consultation): string | undefined =>
  isDue(record) ? undefined : namedDay(advisedDay(record)?.subtract(1, 'day'));

/** Early on a patient asks the doctor about something else, such as a side effect. He may name a new day then. */
function isAdvisedTalk(talk: Consultation, { recommendationInfo, ...advice }: Consultation): boolean {
  const written = dayOf(localMoment(recommendedAt(advice)));
  const daysPassed = dayOf(localMoment(heldAt(talk))).diff(written, 'day');
  const isEarly = 2 * daysPassed < Number(recommendationInfo?.reminder?.number_of_days);
  return !isEarly || Boolean(talk.recommendationInfo?.reminder);
}

/** How the family's follow-ups stand, by what has become of each: booked, held, missed or cancelled. */
export async function readFollowUps(): Promise<ApiResponse<FollowUps>> {
  const [current, closed] = await Promise.all([fetchScheduledConsultation(), readPage(0, {})]);
  if (!current.data) return asFailure(current);
  const { scheduled, unattended } = current.data;
  const booked = scheduled ?? (unattended && isStillFollowed(unattended) ? unattended : undefined);
  // What is booked shows all the same.
  if (closed.code !== 200 && !booked) return asFailure(closed);
  const rows = markReplaced((closed.code === 200 && closed.data) || [], booked).filter(
    ({ phr_id }) => !hasLeftFamily(phr_id),
  );
  const followUps = [...rows.filter(isCallCompleted), ...(booked ? [booked] : [])];
  const isFollowedUp = (advice: Consultation) =>
    followUps.some((talk) => {
      const parent = rows.find(({ consultation_id: id }) => isSameId(id, talk.parent_consultation_id ?? ''));
      if (parent === advice) return isAdvisedTalk(talk, advice);
      // Who has asked the same doctor twice follows both up at once, from either.
      const isSameDoctor = isSameId(parent?.location?.location_id ?? '', advice.location?.location_id);
      const isOfPatient = isSameId(parent?.phr_id ?? '', advice.phr_id ?? undefined);
      return isSameDoctor && isOfPatient && !dayOf(localMoment(heldAt(talk))).isBefore(advisedDay(advice));
    });
  const advised = rows
    .filter((one) => one.recommendationInfo?.reminder && mayFollowUp(one) && !isFollowedUp(one))
    .sort((one, other) => (advisedDay(one) ?? today()).diff(advisedDay(other) ?? today()));
  return { code: 200, data: { booked, lost: rows.filter(isLost), advised, rows } };
}

const isLost = (row: InboxRow): boolean =>
  row.status === 'closed' &&
  Boolean(fateOf(row)) &&
  !(row.isReplaced && wasMissed(row)) &&
  localMoment(row.scheduled_to).add(1, 'day').isAfter(serverNow());

/** The advice to follow this consultation up, while nobody has done so. */
export const adviceAbout = ({ consultation_id }: Consultation, { advised }: FollowUps) =>
  advised.find((one) => isSameId(one.consultation_id, consultation_id));

/** As what a "no" to the advice is remembered. */
export const refusalOf = (record: Consultation): Dismissal =>
  isDue(record) ? 'Follow Up' : 'Follow Up Before Its Day';

export async function isRefused(record: Consultation): Promise<boolean> {
  const hidden = await hiddenBanners(record.consultation_id);
  return hidden.includes('Follow Up') || hidden.includes(refusalOf(record));
}

/** Whether the member knows that an appointment was cancelled or moved. */
export const isLossRead = async ({ consultation_id }: Consultation): Promise<boolean> =>
  (await hiddenBanners(consultation_id)).includes('Lost Appointment');

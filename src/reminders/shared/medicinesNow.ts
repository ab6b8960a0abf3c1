import { getAllDrugReminders, getConsultationInbox } from '#/core/endpoints';
import { courseOfPrescription, hasEnded } from '#/core/medicine/course';
import { medicineName } from '#/core/medicine/medicineName';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';
import { isoDay } from '#/core/utils/dates';
import { dayOf } from '#/core/utils/days';
import { isSameId } from '#/core/utils/ids';
import { type NewRecord, rowsOf } from '#/phr/shared/recordLists';
import { prescribedName } from '../prescribed/prescription';
import { isSameMedicine, type Medicine, recordedMedicine, remindedMedicine } from './sameMedicine';

type Taken = NewRecord & Medicine;

/** A person as they are read, with `takesNow`. */
export async function withMedicinesNow(
  phrId: PhrId | undefined,
  reading: Promise<ApiResponse<PhrPerson>>,
): Promise<ApiResponse<PhrPerson>> {
  const [reply, ...found] = await Promise.all([reading, remindedOf(phrId), prescribedTo(phrId)]);
  if (reply.code !== 200 || !reply.data) return reply;
  const recorded = (rowsOf(reply.data, 'drug') ?? []).map(recordedMedicine);
  const takesNow = found
    .flat()
    // It can be prescribed twice, and have a reminder too.
    .filter(
      (one, place, all) => ![...recorded, ...all.slice(0, place)].some((other) => isSameMedicine(one, other)),
    )
    .map(({ id, title }) => ({ id, title }));
  return { ...reply, data: { ...reply.data, takesNow } };
}

async function remindedOf(phrId?: PhrId): Promise<Taken[]> {
  const { code, data = [] } = await getAllDrugReminders();
  if (code !== 200) return [];
  return data
    .filter(({ phr_id, end_date }) => isSameId(phr_id, phrId) && !hasEnded(end_date))
    .map((one) => ({
      ...remindedMedicine(one),
      id: one.drug_commercial_id ?? undefined,
      title: medicineName(one),
    }));
}

async function prescribedTo(phr_id?: PhrId): Promise<Taken[]> {
  const { code, data = [] } = await getConsultationInbox({
    expand: 'recommendationInfo',
    filter: { recommended: 1, phr_id },
    sort: '-consultation_id',
    'per-page': 20,
  });
  if (code !== 200) return [];
  return data.flatMap((consultation) =>
    (consultation.recommendationInfo?.fda_drugs?.tags ?? []).flatMap((drug) => {
      const { duration = 0, prescribedOn } = courseOfPrescription(drug, consultation);
      const title = prescribedName(drug);
      // It may have been fetched on the last of its days, and is taken for as long then.
      const lastDay = dayOf(prescribedOn).add(2 * duration, 'day');
      return duration && !hasEnded(isoDay(lastDay)) ? { title, names: [title] } : [];
    }),
  );
}

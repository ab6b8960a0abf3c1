import { getAllDrugReminders, getConsultationInbox } from '#/core/endpoints';
import { courseOfPrescription, hasEnded } from '#/core/medicine/course';
import { medicineName } from '#/core/medicine/medicineName';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';
import { isSameName } from '#/core/text/matchesTyped';
import { isSameId } from '#/core/utils/ids';
import { type NewRecord, rowsOf } from '#/phr/shared/recordLists';
import { prescribedName } from '../prescribed/prescription';

type Medicine = NewRecord & { names: (string | null | undefined)[] };

/** A person as they are read, with `takesNow`. */
export async function withMedicinesNow(
  phrId: PhrId | undefined,
  reading: Promise<ApiResponse<PhrPerson>>,
): Promise<ApiResponse<PhrPerson>> {
  const [reply, ...found] = await Promise.all([reading, remindedOf(phrId), prescribedTo(phrId)]);
  if (reply.code !== 200 || !reply.data) return reply;
  const recorded = (rowsOf(reply.data, 'drug') ?? []).map(
    ({ drug_id, drug_name, drugCommercial: brand }) => ({
      id: drug_id ?? undefined,
      names: [drug_name, brand?.name_ar, brand?.name_en],
    }),
  );
  const takesNow = found
    .flat()
    // It can be prescribed twice, and have a reminder too.
    .filter((one, place, all) => ![...recorded, ...all.slice(0, place)].some((other) => isSame(one, other)))
    .map(({ id, title }) => ({ id, title }));
  return { ...reply, data: { ...reply.data, takesNow } };
}

function isSame(one: Medicine, other: Omit<Medicine, 'title'>): boolean {
  // The substance may stand behind the brand: "Glucorid (Metformin)".
  const brands = ({ names }: typeof other) => names.flatMap((name) => name?.replace(/ \(.*/, '') || []);
  return (
    Boolean(one.id && isSameId(one.id, other.id)) ||
    brands(one).some((name) => brands(other).some((known) => isSameName(name, known)))
  );
}

async function remindedOf(phrId?: PhrId): Promise<Medicine[]> {
  const { code, data = [] } = await getAllDrugReminders();
  if (code !== 200) return [];
  return data
    .filter(({ phr_id, end_date }) => isSameId(phr_id, phrId) && !hasEnded(end_date))
    .map((one) => ({
      id: one.drug_commercial_id ?? undefined,
      title: medicineName(one),
      names: [one.name, one.drugCommercial?.name_ar, one.drugCommercial?.name_en],
    }));
}

async function prescribedTo(phr_id?: PhrId): Promise<Medicine[]> {
  const { code, data = [] } = await getConsultationInbox({
    expand: 'recommendationInfo',
    filter: { recommended: 1, phr_id },
    sort: '-consultation_id',
    'per-page': 20,
  });
  if (code !== 200) return [];
  return data.flatMap((consultation) =>
    (consultation.recommendationInfo?.fda_drugs?.tags ?? []).flatMap((drug) => {
      const { duration, lastDay } = courseOfPrescription(drug, consultation);
      const title = prescribedName(drug);
      return duration && !lastDay ? { title, names: [title] } : [];
    }),
  );
}

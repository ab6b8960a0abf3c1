import { getFacilities, getLocationByMemberId } from '#/core/endpoints';
import type { ClinicFacility, FacilitiesBody } from '#/core/records/clinics';
import type { DirectoryLocation } from '#/core/records/directory';
import type { PhrId } from '#/core/records/health';
import { hasAnswered } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import type { Named } from '#/directory/NameRow';

const EXPAND = 'firstStaff, specialties';
const MOST_CLINICS = 50;

/** What the directory has answered for each doctor's account, so that none is asked for twice. A lost answer is not kept. */
export type StaffLookups = Map<string, Promise<ApiResponse<DirectoryLocation>>>;

const fullNameOf = (doctor?: DirectoryLocation) => doctor?.fullName || doctor?.full_name;

function facilitiesIn(body: FacilitiesBody | undefined): ClinicFacility[] {
  const list = Array.isArray(body) ? body : body?.data;
  return Array.isArray(list) ? list.filter(Boolean) : [];
}

/** One page of the clinics in which a person was seen. */
export async function readFacilities(phrId: PhrId, page: number, size: number) {
  const response = await getFacilities({ page, 'per-page': size, phr_id: phrId, expand: EXPAND });
  return { ...response, data: facilitiesIn(response.data) };
}

/** A person's clinics, each with its doctor where the directory knows one. */
export async function readClinics(phrId: PhrId, lookups: StaffLookups) {
  const response = await readFacilities(phrId, 1, MOST_CLINICS);
  if (response.code !== 200) return response;
  const withDoctor = async (facility: ClinicFacility) => {
    const id = facility.firstStaff?.qelvora_user_id;
    const doctor = id ? (await lookUp(String(id), lookups)).data : undefined;
    return fullNameOf(doctor) ? { ...facility, locationInfo: doctor } : facility;
  };
  return { ...response, data: await Promise.all(response.data.map(withDoctor)) };
}

function lookUp(id: string, lookups: StaffLookups) {
  const answer = lookups.get(id) ?? getLocationByMemberId({ id, expand: 'specialty' });
  lookups.set(id, answer);
  answer.then((reply) => hasAnswered(reply) || lookups.delete(id));
  return answer;
}

/** A clinic is shown as its doctor when that is known. */
export function faceOf({ locationInfo: doctor, avatar, name, about }: ClinicFacility): Named {
  if (!doctor) return { picture: avatar, name, about };
  return {
    picture: doctor.imageLink || doctor.avatar,
    name: fullNameOf(doctor),
    about: doctor.specialty?.name ?? doctor.specialty?.name_ar,
  };
}

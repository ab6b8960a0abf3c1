import { refuse, text } from './reply';
import type { World } from './world';

// To a member, another's record is one that does not exist. An id comes as a number or as text.
type Owner = { member_id: number };

export const consultationsOf = (world: World, { member_id }: Owner) =>
  world.consultations.filter((one) => one.member_id === member_id);

export const noSuchConsultation = (): never =>
  refuse(404, text('هذه الاستشارة غير موجودة.', 'There is no such consultation.'));

export const ownConsultation = (world: World, member: Owner, id: unknown) =>
  consultationsOf(world, member).find((one) => String(one.consultation_id) === String(id)) ??
  noSuchConsultation();

export const findOwnPerson = (world: World, { member_id }: Owner, id: unknown) =>
  world.persons.find((one) => one.member_id === member_id && String(one.phr_id) === String(id));

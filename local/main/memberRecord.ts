/*
 * Builds the member's record for the app from the stored account, the persons under it, the
 * consultations and the fixed lists of countries and topics. `memberRecord` fills in everything it
 * can; leaving out the parts nobody asked for is up to the caller, who passes `memberExpansions`
 * to `expanded`.
 */
import { countries, relationTypes } from '../data/configuration';
import { subCategories } from '../data/subCategories';
import { wholeYearsSince } from '../dates';
import type { Row } from '../query';
import { archiveOf } from '../subscriptions/membership';
import type { Member } from '../types';
import { ownPhr, type World } from '../world';
import { personRecord } from './personRecord';

/** Parts of the member record that are sent only when `expand` names them. */
export const memberExpansions = [
  'canAccessService',
  'subscription',
  'country',
  'city',
  'phrRelationTypes',
  'phrs',
  'myPhr',
  'lastConsultation',
  'pendingFreeSubscription',
  'subCategories',
  'interests',
  'subscriptionArchives',
  'sendBirdToken',
  'rocketChatToken',
];

/** The member as "members/current-info" tells it. */
export function memberRecord(world: World, member: Member): Row {
  // What is named here stays out of `fields`, and all the rest of the member is sent. A new field
  // that the app must not see has to be added to this line. The interests are stored as ids and go
  // out as whole topics instead.
  const { password: _password, vendors: _vendors, nextTokens: _nextTokens, interests, ...fields } = member;
  const persons = world.persons.filter((person) => person.member_id === member.member_id);
  const own = ownPhr(world, member);
  const followed = subCategories.filter((topic) => interests.includes(topic.id));
  const country = countries[member.country_id];
  const name = `${member.first_name} ${member.last_name}`.trim();
  return {
    ...fields,
    id: member.member_id,
    name,
    username: name,
    age: member.date_of_birth && wholeYearsSince(member.date_of_birth),
    country: country && { country_id: member.country_id, ...country },
    city: null,
    allow_appointment: 1,
    phrRelationTypes: relationTypes,
    phrs: persons.map((person) => personRecord(world, person)),
    myPhr: own ? personRecord(world, own) : null,
    lastConsultation: world.consultations.find((one) => one.member_id === member.member_id) ?? null,
    subCategories: followed,
    interests: followed,
    subscriptionArchives: archiveOf(world, member),
  };
}

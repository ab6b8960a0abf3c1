import type { PhrPerson } from '#/core/records/health';
import type { Member } from '#/core/records/member';
import { Constants } from '#/core/settings/constants';
import { shownPersons } from '#/core/utils/shownPersons';
import { languageCode } from '#/platform/language';
import { keyValue } from '#/platform/storage/keyValue';
import { analytics } from '#/platform/vendors/analytics';
import { crashReports } from '#/platform/vendors/crashReports';
import { slice } from './slice';

/** Null is a guest. Logins and logouts are told by this value. */
export const loggedUser = slice(
  'loggedUser',
  null as Member | null,
  {
    loginUser: (member, login: Member) => ({ ...member, ...ofEdition(login), loading: true }),
    updateUserInfo: (member, info: Member) => ({
      ...member,
      ...ofEdition(info),
      // They sign in by it from now on, should it be another.
      ...(info.phone && { msisdn: info.phone }),
      loading: false,
    }),
    updateUserField: (member, fields: Partial<Member>) => ({ ...member, ...fields }),
    updatePhrs: (member, phrs: PhrPerson[]) => ({ ...member, phrs }),
    resetLoggedUser: () => null,
  },
  {
    updateUserInfo(info) {
      rememberVerifiedPhone(info);
      identify(info);
    },
  },
);

export const { loginUser, updateUserInfo, updateUserField, updatePhrs, resetLoggedUser } = loggedUser.actions;

function ofEdition(record: Member): Member {
  const { phrs, myPhr } = record;
  return {
    ...record,
    ...(phrs && { phrs: shownPersons(phrs) }),
    // A server says so of a member without a health record, and nobody else expects it.
    ...(myPhr === null && { myPhr: undefined }),
  };
}

function rememberVerifiedPhone({ phone, phone_verified }: Member): void {
  if (Constants.memberMobile || !phone || !phone_verified) return;
  keyValue.set('memberMobile', JSON.stringify({ phone_verified, phone }));
}

function identify(info: Member): void {
  const id = String(info.member_id ?? '');
  const language = languageCode();
  const gender = info.gender === 'male' ? 'Male' : 'Female';
  analytics.setUserId(id);
  analytics.setUserProperties({
    phone: info.phone ?? '',
    birthday: info.date_of_birth ?? '',
    is_subscribed: info.canAccessService ? 'yes' : 'no',
    operator_name: Constants.Carrier ?? '',
    email: info.email ?? '',
    name: info.name ?? '',
    language,
    gender,
    qvo_gender: gender,
    ...(Constants.COUNTRY_CODE && { custom_country_code: Constants.COUNTRY_CODE }),
  });
  crashReports.setUserId(id);
  crashReports.setAttributes({ Phone: info.phone ?? '', Language: language });
}

import { getPhrList } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { updatePhrs } from '#/core/store/actions';
import { isoDay } from '#/core/utils/dates';
import { earliestChildBirth } from './age';
import { recordExpansions } from './recordExpansions';
import { CHILD, OWN } from './relations';

type Options = {
  /** Leaves the member's list as it is. */
  getDataOnly?: boolean;
  /** The whole query, in place of the standard one. */
  customPayload?: object;
};

const expand = ['profileCompletion', ...recordExpansions].join();

/** The member, and the sons and daughters who are still children. */
const ownAndChildren = () => ({
  'filter[or][0][and][0][date_of_birth][gte]': isoDay(earliestChildBirth()),
  'filter[or][0][and][1][phr_relation_type_id][eq]': CHILD,
  'filter[or][1][phr_relation_type_id][eq]': OWN,
});

/** Reads the persons of the member's health record, the newest last, and keeps them as the member's list. */
export async function getUpdateThePhrList({
  getDataOnly = false,
  customPayload,
}: Options = {}): Promise<ApiResponse<PhrPerson[]> | undefined> {
  const isSameMember = rememberMember();
  const query = customPayload ?? { expand, 'per-page': 50, ...(isPregnancyApp() && ownAndChildren()) };
  const response = await getPhrList(query);
  if (response.code === 200 && response.data && !getDataOnly && isSameMember())
    Constants.store?.dispatch(updatePhrs(response.data));
  return response;
}

/*
 * Renders the hook for one person, then gives the same mounted hook another, and checks that name,
 * count, delete handler and navigation all belong to the second. The first person's count is
 * delayed so that it is still under way at the switch.
 */
import { renderHook } from '@testing-library/react-native';
import type { PhrPerson } from '#/core/records/health';
import { pass, signIn, speak } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { Hosts } from '#/testing/screen';
import { profileShortcuts } from './profileShortcuts';
import { usePersonProfile } from './usePersonProfile';

const push = jest.fn();
/**
 * The route carries its own copy of the person, as a list would pass it.
 */
const propsOf = (phr: PhrPerson) =>
  ({
    navigation: { push },
    route: { params: { phr, phrId: phr.phr_id } },
  }) as unknown as Parameters<typeof usePersonProfile>[0];

const ali = { phr_id: 1, name: 'Ali' };
/** The member herself. */
const huda = { phr_id: 2, name: 'Huda', phr_relation_type_id: 5 };
/**
 * The count travels in a header, so the body can stay empty.
 */
const counted = (count: string) => status(200, [], { 'x-pagination-total-count': count });

test('nothing of the person before stays when the open screen gets another one', async () => {
  speak('ar');
  await signIn({ phrs: [{ ...ali, name: 'Ali Sami' }, huda] });
  // This answer of 7 for Ali arrives after Huda has taken his place.
  const late = after(1000, counted('7')) as () => unknown;
  network.answer('GET consultations', ({ data }) =>
    data?.['filter[phr_id]'] === '2' ? counted('3') : late(),
  );

  const { result, rerender } = renderHook(usePersonProfile, { initialProps: propsOf(ali), wrapper: Hosts });
  // Since the list was shown, he has been renamed.
  expect(result.current.person.name).toBe('Ali Sami');
  expect(result.current.remove).toBeDefined();

  rerender(propsOf(huda));
  // Enough time passes for the late answer to land. If it were taken for hers, unseenCount would
  // be 7 and not 3.
  await pass(1000);
  expect(result.current).toMatchObject({ person: huda, unseenCount: 3, remove: undefined });
  for (const shortcut of profileShortcuts(huda.name)) result.current.open(shortcut);
  const hers = { phr: huda, phrId: 2 };
  expect(push.mock.calls).toEqual([
    ['QVPHRHome', hers],
    // What the member broke off themselves is not offered among a relative's.
    ['QVConsultationInbox', { ...hers, filtered: true }],
    ['QVQuestionsInbox', { ...hers, filterPhr: true }],
    ['QVClinicVisits', hers],
    ['QVPhrDrugs', { ...hers, api_key: 'DrugsCommerical', api_key2: 'drug' }],
  ]);
});

import { act, renderHook } from '@testing-library/react-native';
import type { PhrPerson } from '#/core/records/health';
import { pass, signIn } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { Hosts } from '#/testing/screen';
import { usePersonProfile } from './usePersonProfile';

const push = jest.fn();
const navigate = jest.fn();
const propsOf = (phr: PhrPerson) =>
  ({
    navigation: { push, navigate },
    route: { params: { phr, phrId: phr.phr_id } },
  }) as unknown as Parameters<typeof usePersonProfile>[0];

const ali = { phr_id: 1, name: 'Ali' };
const huda = { phr_id: 2, name: 'Huda' };
const counted = (count: string) => status(200, [], { 'x-pagination-total-count': count });

test('nothing of the person before stays when the open screen gets another one', async () => {
  await signIn();
  network.answer('GET consultations', after(1000, counted('7')), counted('3'));
  network.answer('GET phrs/1', { ...ali, name: 'Ali Sami' });

  const { result, rerender } = renderHook(usePersonProfile, { initialProps: propsOf(ali), wrapper: Hosts });
  result.current.edit();
  await act(() => navigate.mock.calls[0]?.[1].onUpdate());
  expect(result.current.person.name).toBe('Ali Sami');

  rerender(propsOf(huda));
  await pass(1000);
  expect(result.current).toMatchObject({ person: huda, unseenCount: 3 });
  result.current.open({ icon: 'ic_report', label: '', view: 'QVClinicVisits' });
  expect(push).toHaveBeenCalledWith('QVClinicVisits', { phr: huda, phrId: 2 });
});

import { act, renderHook } from '@testing-library/react-native';

import { getConsultationInbox, getPhrData } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Hosts } from '#/testing/screen';
import { usePersonProfile } from './usePersonProfile';

jest.mock('#/core/endpoints', () => ({ getConsultationInbox: jest.fn(), getPhrData: jest.fn() }));

const push = jest.fn();
const navigate = jest.fn();
const propsOf = (phr: PhrPerson) =>
  ({
    navigation: { push, navigate },
    route: { params: { phr, phrId: phr.phr_id } },
  }) as unknown as Parameters<typeof usePersonProfile>[0];

const ali = { phr_id: 1, name: 'Ali' };
const huda = { phr_id: 2, name: 'Huda' };
const counted = (count: string): ApiResponse<never> => ({
  code: 200,
  responseHeaders: { 'x-pagination-total-count': count },
});

test('nothing of the person before stays when the open screen gets another one', async () => {
  let answerAboutAli = (_: ApiResponse<never>) => {};
  jest
    .mocked(getConsultationInbox)
    .mockReturnValueOnce(new Promise((resolve) => (answerAboutAli = resolve)))
    .mockResolvedValueOnce(counted('3'));
  jest.mocked(getPhrData).mockResolvedValue({ code: 200, data: { ...ali, name: 'Ali Sami' } });

  const { result, rerender } = renderHook(usePersonProfile, { initialProps: propsOf(ali), wrapper: Hosts });
  result.current.edit();
  await act(() => navigate.mock.calls[0]?.[1].onUpdate());
  expect(result.current.person.name).toBe('Ali Sami');

  rerender(propsOf(huda));
  await act(async () => answerAboutAli(counted('7')));
  expect(result.current).toMatchObject({ person: huda, unseenCount: 3 });
  result.current.open({ icon: 'ic_report', label: '', view: 'QVClinicVisits' });
  expect(push).toHaveBeenCalledWith('QVClinicVisits', { phr: huda, phrId: 2 });
});

import { useEffect } from 'react';
import { shallowEqual } from 'react-redux';

import { updateTabBarMedium } from '#/core/store/actions';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { offeredMediums } from './offeredMediums';

/** Keeps up to date by which mediums the tab bar and the home offer a doctor. */
export function CheckMediumComponent() {
  const dispatch = useAppDispatch();
  const value = useAppSelector(({ consultationInfo: { serviceMediums }, loggedUser }) => {
    return serviceMediums && offeredMediums(serviceMediums, loggedUser);
  }, shallowEqual);

  useEffect(() => {
    if (value) dispatch(updateTabBarMedium({ value, page: 'CheckMediumComponent 54' }));
  }, [value, dispatch]);
  return null;
}

import { useEffect } from 'react';

import { updateTabBarMedium } from '#/core/store/actions';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { offeredMediums } from './offeredMediums';

/** Keeps up to date by which mediums the tab bar and the home offer a doctor. */
export function CheckMediumComponent() {
  const dispatch = useAppDispatch();
  const serviceMediums = useAppSelector((state) => state.consultationInfo.serviceMediums);
  const member = useAppSelector((state) => state.loggedUser);

  useEffect(() => {
    if (!serviceMediums) return;
    const value = offeredMediums(serviceMediums, member);
    dispatch(updateTabBarMedium({ value, page: 'CheckMediumComponent 54' }));
  }, [serviceMediums, member, dispatch]);
  return null;
}

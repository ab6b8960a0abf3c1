import { useEffect } from 'react';

import { navigationReset } from '#/core/navigation';
import { updatePregnancyHomePage } from '#/core/store/actions';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { isSameId } from '#/core/utils/ids';
import { readChosenChild } from '#/pregnancy/shared/chosenChild';

/** Takes a mother back to the child whom she followed when she last used the app, once in a run. */
export function useStoredChild(isHomeInView: boolean): void {
  const dispatch = useAppDispatch();
  const persons = useAppSelector((state) => state.loggedUser?.phrs);
  // It is a bare `false` only until the first choice between child and pregnancy in this run.
  const isUndecided = useAppSelector((state) => state.general.childPage === false);

  useEffect(() => {
    if (!persons || !isHomeInView || !isUndecided) return;
    let isWanted = true;
    readChosenChild().then((phr) => {
      const isHers = phr && persons.some(({ phr_id }) => isSameId(phr_id, phr.phr_id));
      if (!isWanted || !isHers) return;
      // The reset builds the home anew, below the child's page. That one must not open it again.
      dispatch(updatePregnancyHomePage({ payload: false }));
      navigationReset('pregnancyLife', {
        index: 0,
        routes: [{ name: 'QVPregnancyPersona', params: { phr, phrId: phr.phr_id } }],
      });
    });
    return () => {
      isWanted = false;
    };
  }, [persons, isHomeInView, isUndecided, dispatch]);
}

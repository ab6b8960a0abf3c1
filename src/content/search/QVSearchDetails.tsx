import { useEffect } from 'react';

import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { QVSearchResultList } from './QVSearchResultList';
import type { SearchType } from './searchTypes';
import { useInstantSearch } from './useInstantSearch';

/** What a search has found, in one type or in all. */
export function QVSearchDetails({
  navigation,
  route,
}: ScreenProps<{ keyword: string; type?: SearchType | '' }>) {
  const { keyword, type } = route.params;
  const search = useInstantSearch(type || 'all');

  // However the screen is left: the next one would search this text in place of its own.
  useEffect(() => forgetSearchedText, []);

  return (
    <QVSearchResultList
      keyword={keyword}
      search={search}
      onOpen={(payload) => navigation.dispatch({ type: 'NAVIGATE', payload })}
    />
  );
}

function forgetSearchedText(): void {
  Constants.DEFAULT_SEARCH_VALUE = null;
}

import { useEffect, useEffectEvent, useRef } from 'react';

import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { QVSearchHeader } from '#/ui/search/QVSearchHeader';
import { saveHistory } from './searchHistory';

const FIRST_SEARCH_MS = 1000;
const SETTLE_MS = 800;

type Props = {
  keyword: string;
  /** Searches a text, the first one too. */
  onApply: (text: string) => void;
  isLoading: (flag: boolean) => void;
};

/** The header of the results. It applies its first text whenever it is mounted. */
export function QVSearchBox({ keyword, onApply, isLoading }: Props) {
  const firstSearch = useRef<ReturnType<typeof setTimeout>>(undefined);

  const start = useEffectEvent(() => {
    const text = Constants.DEFAULT_SEARCH_VALUE || keyword;
    if (!text) return onApply('');
    isLoading(true);
    firstSearch.current = setTimeout(() => onApply(text), FIRST_SEARCH_MS);
    return setTimeout(() => isLoading(false), FIRST_SEARCH_MS + SETTLE_MS);
  });
  useEffect(() => {
    const settling = start();
    return () => {
      clearTimeout(firstSearch.current);
      if (settling) clearTimeout(settling);
    };
  }, []);

  const search = (text: string) => {
    // Someone who is quicker than the first search no longer wants it.
    clearTimeout(firstSearch.current);
    remember(text);
    onApply(text);
  };

  return <QVSearchHeader debounce title={t('cdmFilterResult')} keyword={keyword} onSearch={search} />;
}

function remember(text: string): void {
  saveHistory(text);
  Constants.DEFAULT_SEARCH_VALUE = text;
}

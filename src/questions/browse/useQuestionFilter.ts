/*
 * Holds what decides which questions are listed: the tab, the search word, the topics, the chosen
 * chips and a redirect id. Taps and the search timer go through `change`, which folds in the word
 * typed last, so a tab tapped before the search delay is over already takes the new word along.
 * Interests start from the store, are then read from the server or taken from the
 * `changeInterests` event, and supply the topic ids.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { trackEvent } from '#/core/analytics';
import { useEvent } from '#/core/events';
import type { SubCategory } from '#/core/records/content';
import { readMember } from '#/core/session/readMember';
import { rememberMember } from '#/core/session/rememberMember';
import { openAuthFlow } from '#/core/session/session';
import { useAppSelector } from '#/core/store/store';
import { device } from '#/platform/device';
import { keyValue } from '#/platform/storage/keyValue';
import type { QuestionFilter, TabId } from './questionFilter';

const SEARCH_MS = 1000;
const SHORTEST_WORD = 3;

const TAB_EVENTS: Partial<Record<TabId, string>> = {
  classification: 'Specialty Tab Selected',
  interests: 'Interest Tab Selected',
};

export type QuestionsParams = { redirectId?: number | string; keyword?: string; fromNotification?: boolean };

const idsOf = (topics: SubCategory[]) => topics.map((topic) => topic.sub_category_id);

/** What the user has chosen on the questions tab. Each new `filter` is a list to be loaded from its start. */
export function useQuestionFilter(params: QuestionsParams | undefined) {
  const memberId = useAppSelector((state) => state.loggedUser?.userId);
  const held = useAppSelector((state) => state.loggedUser?.interests);
  // The store gives only the first value; later ones come through `takeInterests`.
  const [interests, setInterests] = useState<SubCategory[]>(held ?? []);
  const [filter, setFilter] = useState<QuestionFilter>({
    tab: params?.redirectId ? 'classification' : 'all',
    keyword: params?.keyword ?? '',
    redirectId: params?.redirectId,
    topicIds: params?.redirectId ? [] : idsOf(interests),
    chipIds: [],
  });
  /** May be ahead of the filter, whose pages all belong to one word. */
  const typed = useRef(filter.keyword);
  const searchTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(searchTimer.current), []);

  // `part` is spread last and so wins over the typed word. Building on `last` keeps two changes
  // made in one render from undoing each other.
  const change = (part: Partial<QuestionFilter>) => {
    const keyword = typed.current;
    setFilter((last) => ({ ...last, keyword, ...part }));
  };

  const [takenParams, setTakenParams] = useState(params);
  // Compared while rendering, so React starts over with the new filter before children draw the
  // old one. `takenParams` must be set here, or the condition would stay true and loop.
  if (params !== takenParams) {
    setTakenParams(params);
    const redirectId = params?.redirectId;
    if (redirectId) setFilter({ ...filter, tab: 'classification', redirectId });
  }

  const takeInterests = (topics: SubCategory[]) => {
    const topicIds = idsOf(topics);
    const keyword = typed.current;
    setInterests(topics);
    // A chip that has gone could not be chosen off again.
    setFilter((last) => {
      const chipIds = last.chipIds.filter((id) => topicIds.includes(id));
      // Spreading `last` keeps its key order, so equal values give equal text below, and handing
      // back `last` itself tells React that nothing changed.
      const next = { ...last, keyword, topicIds, chipIds };
      // The same list would be read a second time.
      return JSON.stringify(next) === JSON.stringify(last) ? last : next;
    });
  };

  const loadInterests = async () => {
    // Taken before the wait, so that interests arriving after a change of member are dropped. A
    // guest skips the check and gets an empty list.
    const isSameMember = rememberMember();
    const topics = memberId ? await readInterests() : [];
    if (!memberId || isSameMember()) takeInterests(topics);
  };

  const followMember = useEffectEvent(() => {
    if (memberId || interests.length > 0) loadInterests();
    if (!memberId && filter.tab === 'interests') change({ tab: 'all' });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each member has interests of their own
  useEffect(() => followMember(), [memberId]);

  useEvent('changeInterests', (chosen) => (chosen?.length ? takeInterests(chosen) : loadInterests()));

  return {
    filter,
    interests,
    chooseChips: (chipIds: number[]) => change({ chipIds }),

    selectTab(tab: TabId) {
      const event = TAB_EVENTS[tab];
      if (event) trackEvent(event);
      if (tab === 'interests' && !memberId) return openAuthFlow();
      // Chips stay as they are. The redirect survives only a tap on the tab already open.
      change({
        tab,
        topicIds: tab === 'classification' ? [] : idsOf(interests),
        redirectId: tab === filter.tab ? filter.redirectId : undefined,
      });
    },

    type(text: string) {
      typed.current = text;
      // One or two characters start no search of their own, but an emptied field does, to drop the
      // word from the filter.
      if (text !== '' && text.length < SHORTEST_WORD) return;
      clearTimeout(searchTimer.current);
      searchTimer.current = setTimeout(() => {
        // The empty change is enough: `change` picks up the typed word itself.
        change({});
        trackEvent('Searched', { Platform: device.os, Keyword: typed.current, Source: 'questions' });
      }, SEARCH_MS);
    },
  };
}

/** None when they can't be read. Other screens find them on the phone afterwards. */
async function readInterests(): Promise<SubCategory[]> {
  const { code, data } = await readMember('interests');
  if (code !== 200) return [];
  const topics = data?.interests ?? [];
  // Written only after a 200, so a failed read leaves the stored interests alone.
  keyValue.set('MemberInterests', JSON.stringify(topics));
  return topics;
}

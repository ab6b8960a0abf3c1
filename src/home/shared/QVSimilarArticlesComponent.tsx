import { useEffect } from 'react';

import { pending } from '#/core/pending';

type Props = {
  title: string;
  /** What the articles should be about. */
  params: { keyword?: string };
  waitingRoomDesign?: boolean;
  arrowTint?: string;
};

/** Articles that may interest the member. */
export function QVSimilarArticlesComponent(_props: Props) {
  useEffect(() => pending('QVSimilarArticlesComponent'), []);
  return null;
}

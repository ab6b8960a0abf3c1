import { useState } from 'react';

import { isReplaced } from '#/core/text/datedText';
import { t } from '#/core/text/translate';
import { namedDay } from '#/core/utils/dates';
import { askFirst } from '#/ui/overlays/askFirst';

type Draft = { text: string; files: unknown[]; writtenAt?: number };

/**
 * Whoever comes back and writes another text over the last one would send its picture along, perhaps of somebody else. Gets
 * each text that is written.
 */
export function useOldFiles({ text, files, writtenAt }: Draft, drop: () => void): (next: string) => void {
  const [writtenOn, setWrittenOn] = useState(text !== '' && files.length > 0 ? writtenAt : undefined);
  return (next) => {
    if (!writtenOn || files.length === 0 || !isReplaced(text, next)) return;
    setWrittenOn(undefined);
    askFirst({ title: t('dropOldFiles', namedDay(writtenOn)), drops: t('delete') }, drop);
  };
}

import { isPregnancyApp } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { openAskPage } from '#/questions/shared/asking';
import { PromptCard } from '#/questions/shared/PromptCard';
import { useSupportedCountry } from '#/ui/hooks/useSupportedCountry';

/** Invites the reader to ask a question of their own, in the countries where doctors answer. */
export function QVContentQuestion() {
  const isOffered = useSupportedCountry();
  if (!isOffered || isPregnancyApp()) return null;
  return (
    <PromptCard
      picture="questionCard"
      title={t('haveQuestion')}
      text={t('freeQuestionBannerSubTitle')}
      action={{ label: t('overviewBtnFreeQ'), onPress: () => openAskPage(), testID: 'askPrompt' }}
    />
  );
}

/*
 * Draws a card whose button opens the form for a new question, by a way that depends on whether
 * the member had to sign in first.
 */
import { navigate, navigationReset } from '#/core/navigation';
import { asMember } from '#/core/session/session';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { OPEN_FORM_MS, paysForQuestions } from './asking';
import { PromptCard } from './PromptCard';

/** Invites a mother to ask a question of her own. */
export function QVAskFreeQuestionBannerPregnancy() {
  const pays = useAppSelector((state) => paysForQuestions(state.loggedUser));
  // Who was signed in already goes straight to the form. After a fresh sign-in the screens are
  // rebuilt instead, once OPEN_FORM_MS has passed.
  const ask = () =>
    asMember((hasJustSignedIn) =>
      hasJustSignedIn ? setTimeout(openAboveQuestions, OPEN_FORM_MS) : navigate('QVAskFreeQuestion'),
    );
  return (
    <PromptCard
      picture="askQbannerNew"
      title={t(pays ? 'haveQuestion' : 'question_latest_title_card')}
      text={t('freeQuestionBannerSubTitle')}
      action={{ label: t('overviewBtnFreeQ'), onPress: ask, testID: 'askPrompt' }}
    />
  );
}

/**
 * Index 2 is the third route, the form, so going back passes through the questions and then the
 * content's home.
 */
function openAboveQuestions(): void {
  navigationReset('ContentTab', {
    index: 2,
    routes: [{ name: 'QVContentHomeVC' }, { name: 'QVLatestQuestions' }, { name: 'QVAskFreeQuestion' }],
  });
}

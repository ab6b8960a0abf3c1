import { serviceConfig } from '#/core/endpoints';
import { events } from '#/core/events';
import type { ServiceConfig } from '#/core/records/service';
import { hasAnswered } from '#/core/service/responses';
import { untilAnswered } from '#/core/service/untilAnswered';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp, pregnancyValue } from '#/core/settings/edition';
import * as actions from '#/core/store/actions';
import type { AppDispatch } from '#/core/store/store';
import { upward } from '#/core/upward';
import { quietly } from '#/platform/quietly';
import { keyValue } from '#/platform/storage/keyValue';
import { analytics } from '#/platform/vendors/analytics';

/** Reads what the service offers in the user's country: without that, nobody can choose how to ask a doctor. */
export function updateServiceConfig() {
  return (dispatch: AppDispatch): Promise<void> =>
    untilAnswered('configuration', async () => {
      const response = await serviceConfig({ FC: true });
      const { code, data } = response;
      // An incomplete configuration counts as far as it goes.
      if (code === 200 && data) quietly(() => applyServiceConfig(dispatch, data));
      return hasAnswered(response);
    });
}

function applyServiceConfig(dispatch: AppDispatch, config: ServiceConfig): void {
  const { gsm, chat, free_questions, video } = config.countryMedium;
  const open = (medium: unknown) => (Number(medium) === 1 ? 1 : 0);
  dispatch(
    actions.updateServiceMediums({
      gsm: open(gsm),
      chat: open(chat),
      free_questions: open(free_questions),
      video: open(video),
    }),
  );
  dispatch(actions.updateQuestionImagesCount(config.questionImageCount));
  if (pregnancyValue(config.force_pregnancy_update, config.force_user_update)) {
    const link = pregnancyValue(config.force_pregnancy_update_link, config.force_user_update_link);
    upward.demandUpdate(link);
  }
  dispatch(actions.updateWhatsAppContactNumber(config.whatsappContactNumber));
  keyValue.set('contactNumber', config.contactNumber ?? '');
  if (config.supportedCountryCodes) {
    keyValue.set('supportedCountryCodes', JSON.stringify(config.supportedCountryCodes));
  }
  if (config.userCountryCode) takeCountry(config.userCountryCode);
  if (config.pregnancyCouponCode) Constants.pregnancyCoupon = config.pregnancyCouponCode;
  if (isPregnancyApp() && config.pregnancyPackageName) {
    Constants.pregnancyPackageName = config.pregnancyPackageName;
  }
}

function takeCountry(code: string): void {
  const chosenByDeveloper = Constants.SHOW_DEV_MENU && !Constants.ProductionMode;
  if (!chosenByDeveloper) {
    Constants.COUNTRY_CODE = code;
    keyValue.set('userCountryCode', code);
    events.emit('countryCodeChanged');
  }
  analytics.setUserProperties({ custom_country_code: code });
}

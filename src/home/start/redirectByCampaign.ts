/*
 * Turns the end of a campaign name into navigation: a known word opens its screen, otherwise a
 * content type with an id opens that article, and anything else opens nothing.
 */
import { navigate } from '#/core/navigation';
import type { PlainRouteName } from '#/core/routes';

const screens = new Map<string, PlainRouteName>([
  ['subList', 'QVSubscriptionOverview'],
  ['coupon', 'QVSubscriptionOverview'],
  ['consList', 'QVConsultationInbox'],
  ['QAList', 'QVQuestionsInbox'],
  ['filesList', 'QVMedicalFilesVC'],
  ['appointList', 'QVBookingList'],
  ['subInfo', 'QVSubscriptionInfoVC'],
  ['bmiCal', 'QVBmiCalculator'],
  ['pregnantCal', 'QVPregnancyCalculator'],
]);

const contentTypes = ['article', 'video', 'news'] as const;

/** Opens what a partner's campaign names after its last "_". */
export function redirectByCampaign(campaign: string): void {
  if (!campaign.includes('_')) return;
  const suffix = campaign.slice(campaign.lastIndexOf('_') + 1);
  const screen = screens.get(suffix);
  if (screen) {
    navigate(screen);
    // Comes second, so that the coupon view opens over the subscription overview.
    if (suffix === 'coupon') navigate('QVCouponView');
    return;
  }
  // "x_video-12" gives the type "video" and the id "12"; "x_video-" leaves an empty id and opens
  // nothing.
  const contentType = contentTypes.find((type) => suffix.includes(`${type}-`));
  const contentId = contentType && suffix.replace(`${contentType}-`, '');
  if (contentId) navigate('QVArticleDetailsVC', { contentType, contentId });
}

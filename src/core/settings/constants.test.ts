/*
 * Checks which settings follow a change of mode while the app runs, and how payment ids relate to
 * payment methods.
 */
import { Constants } from './constants';
import { deployment } from './deployment';

// A configured id of 0 counts as unset, so `||` yields 60; 7 is kept.
test('a developer who chooses staging gets its hosts and ids; the web site stays that of the build', () => {
  Constants.DIABETES_CATEGORY_ID_LIVE = 0;
  expect([Constants.API_V1_SERVER(), Constants.DIABETES_CATEGORY_ID()]).toEqual([deployment.apiHost, 60]);
  Constants.DIABETES_CATEGORY_ID_LIVE = 7;
  expect(Constants.DIABETES_CATEGORY_ID()).toBe(7);

  // The methods read the mode at each call, but `WEBVIEW_LINK` was built once, on loading. The
  // live id 7 no longer counts: the unset staging id gives 25.
  Constants.ProductionMode = false;
  expect([Constants.API_V1_SERVER(), Constants.DIABETES_CATEGORY_ID()]).toEqual([
    deployment.stagingApiHost,
    25,
  ]);
  expect(Constants.WEBVIEW_LINK).toBe(`https://${deployment.webSiteHost}`);
});

test('the two phone stores have a payment type id but are no payment method of the app', () => {
  const { paymentMethods, paymentMethodsIDs } = Constants;
  expect([paymentMethodsIDs.app_store, paymentMethods[15], paymentMethods[33]]).toEqual([
    15,
    undefined,
    'cliq',
  ]);
});

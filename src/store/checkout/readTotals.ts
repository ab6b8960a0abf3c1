/*
 * Tells the server where an order goes and turns the answer into a Bill of segments and currency.
 * readTotals picks the store's or the prescription's request by fromEcommerce and brings both
 * answers to one reply shape. The prescription's request also carries the lab choices held in
 * Constants, so those must be stored before it runs. amountsOf later takes single amounts from the
 * Bill without another request.
 */
import { setShippingAddressForDrugDeliveryOrders, setShippingInfo } from '#/core/endpoints';
import type { TotalSegment } from '#/core/records/orders';
import type { DrugDeliveryAddress } from '#/core/records/store';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants, deployment } from '#/core/settings/constants';
import { replyOf, wordsOf } from '#/store/cart/cartActions';
import { checkCurrency } from '#/store/shared/currency';
import { asCustomer } from '#/store/shared/storeToken';
import type { CheckoutParams } from './checkoutParams';

const PRESCRIPTION_TOTALS_DELAY = 300;

export type Bill = { segments: TotalSegment[]; currency: string };

type Segments = ApiResponse<TotalSegment[]>;

/** Tells the server where the order goes, which answers with what it costs. */
export async function readTotals(params: CheckoutParams): Promise<ApiResponse<Bill>> {
  // Both must finish before the Bill is built, because it reads Constants.currency. The result of
  // checkCurrency is dropped, but a rejection from it would reject readTotals too.
  const [reply] = await Promise.all([
    params.fromEcommerce ? storeTotals(params) : prescriptionTotals(params),
    checkCurrency(),
  ]);
  if (reply.code !== 200) return asFailure(reply);
  // A success without segments yields no Bill, while an empty list still makes one, since an empty
  // array is truthy.
  return { code: 200, data: reply.data && { segments: reply.data, currency: Constants.currency ?? '' } };
}

/** What the screens after the checkout show of the bill. */
export function amountsOf({ segments }: Bill, cartTotal?: number | null) {
  // A missing segment and a null value both become undefined, but 0 is kept: a grand_total of 0
  // gives 0, while no grand_total and a cartTotal of 120 give 120.
  const amount = (wanted: string) => segments.find(({ code }) => code === wanted)?.value ?? undefined;
  return {
    totalAmount: amount('grand_total') ?? cartTotal ?? 0,
    subtotal: amount('subtotal'),
    shipping_incl_tax: amount('shipping'),
  };
}

/**
 * confirmEcommerceOrder builds its billing address here too, so the order and its totals use the
 * same fields. Without an address, everything but the email is undefined.
 */
export function storeAddress(address: Partial<DrugDeliveryAddress> | null | undefined) {
  const { city, region, region_id, postcode, telephone, country_id, firstname, lastname, street } =
    address ?? {};
  return {
    city,
    region_id,
    region: region?.region,
    region_code: region?.region_code,
    postcode,
    telephone,
    country_id,
    firstname,
    lastname,
    email: deployment.orderEmail,
    street,
  };
}

async function storeTotals({ mapData }: CheckoutParams): Promise<Segments> {
  const address = storeAddress(mapData);
  const answer = await asCustomer(() =>
    setShippingInfo({
      addressInformation: {
        shipping_address: address,
        billing_address: address,
        shipping_carrier_code: 'simpleshipping',
        shipping_method_code: 'simpleshipping',
      },
    }),
  );
  const data = answer.totals?.total_segments;
  return { code: replyOf(answer, Boolean(data)).code, data, message: wordsOf(answer) };
}

async function prescriptionTotals({ consultation_id, addressId }: CheckoutParams): Promise<Segments> {
  const reply = await setShippingAddressForDrugDeliveryOrders({
    consultation_id,
    address_id: addressId,
    lab_extra_data: labExtraData(),
  });
  if (reply.code !== 200) return reply as Segments;
  await new Promise((resolve) => setTimeout(resolve, PRESCRIPTION_TOTALS_DELAY));
  return { code: 200, data: reply.data?.totals?.total_segments };
}

function labExtraData() {
  const { selectedOption, userDataForLabOrder: visit } = Constants;
  // An order without a lab choice sends no lab data at all. A choice without inHome counts as a
  // branch visit.
  if (!selectedOption) return undefined;
  return {
    seller_branch_id: visit?.seller_branch_id ?? null,
    type: selectedOption.inHome ? 'home_visit' : 'branch_visit',
    lab_data: visit
      ? {
          user_info: { user_name: visit.name, mobile_number: visit.phoneNum, user_national_number: visit.id },
          time_slot: visit.timeForVisit,
          visit_date: visit.visit_date,
        }
      : {},
  };
}

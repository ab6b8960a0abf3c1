import { recommendations } from '../../local/data/recommendations';
import { orderRecord } from '../../local/orders/history';
import { labSeller, prescribedLabs } from '../../local/orders/laboratory';
import { asJson } from '../../local/reply';
import { addressRecord } from '../../local/store/addresses';
import { products } from '../../local/store/catalogue';
import { doNothing, type Samples, type Setting } from './sample';

const sent = (record: unknown, { url }: Setting) => JSON.parse(asJson(record, 'ar', url));

const homeOf = ({ world, member }: Setting) =>
  world.addresses.filter(({ member_id }) => member_id === member.member_id).map(addressRecord)[0];

const labStep = { consultation_id: 2991, continueProcess: doNothing };

export const orderSamples = {
  QVDrugDelivery: [
    { as: 'omar', params: () => ({ consultation_id: 2991 }) },
    { name: 'drugs', as: 'omar', params: () => ({ consultation_id: 2991, removeDrugSection: false }) },
    { name: 'noTests', as: 'omar', params: () => ({ consultation_id: 2990 }) },
  ],
  // It loads with a spinner alone.
  QVActionSheetDrugDeliveryAddresses: { as: 'sara', isWordless: true },
  QVChooseLabLocation: {
    params: (setting) => ({
      ...labStep,
      city: 'Riyadh',
      sellerAndLabsData: sent(
        { consultationLabCodes: prescribedLabs(recommendations.chest), sellers: { labs: [labSeller] } },
        setting,
      ),
    }),
  },
  QVBookDayForLabVisit: { params: () => ({ ...labStep, city: 'Riyadh', labPreparation: true }) },
  QVCompleteUserInfoForLabOrder: {
    as: 'omar',
    params: () => ({ ...labStep, consultationInfo: { consultation_id: 2991, phr_id: 1020 } }),
  },
  QVConfirmOrder: {
    as: 'sara',
    prepare({ world, member }) {
      const quote_id = String(member.member_id);
      const lines = products.slice(0, 2).map(({ sku }, item_id) => ({ item_id, sku, qty: 1, quote_id }));
      world.store.carts.set(quote_id, lines);
    },
    params: (setting) => ({ fromEcommerce: true, mapData: homeOf(setting) }),
  },
  QVOrderSubmitted: [
    {
      as: 'sara',
      isOneWay: true,
      params: () => ({ subtotal: 26, shipping_incl_tax: 2, totalAmount: 28 }),
    },
    { name: 'failed', isOneWay: true, params: () => ({ isFailed: true }) },
  ],
  QVMyOrder: [{ as: 'sara' }, { name: 'empty', as: 'omar', repeats: true }],
  QVMyOrderDetails: {
    params: (setting) => ({
      item: sent(setting.world.orders.placed.map((order) => orderRecord(order, setting.url))[0], setting),
    }),
  },
} satisfies Samples;

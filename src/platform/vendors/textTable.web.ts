import { vendorLink } from './vendorLink.web';

export const fetchTextTable = (edition: 'userApp' | 'pregnancyApp') =>
  vendorLink.get(`text-table/${edition}`);

/*
 * Stands in for a map service with answers drawn from the city directory. A position is turned
 * into the nearest city, a typed text into matching cities, and a city's id back into its
 * coordinates. The place_id given by the autocomplete route is what the details route expects.
 * Nothing is stored between calls.
 */
import { Hono } from 'hono';

import { cities } from './data/directory';
import { normalised } from './query';
import { answer } from './reply';
import { areasOf } from './store/cities';

const STREET_MAP = `<svg xmlns="http://www.w3.org/2000/svg" width="400" height="400" viewBox="0 0 400 400">
  <rect width="400" height="400" fill="#EEF0EA"/>
  <path d="M20 140h80v50H20zM290 215h90v60h-90z" fill="#CFE6C4"/>
  <path d="M0 130h400M0 200h400M0 285h400M110 0v400M280 0v400M170 0l40 400" stroke="#fff" stroke-width="8"/>
  <path d="M0 260 400 140" stroke="#F8DFA0" stroke-width="11"/>
  <path d="M200 204c-9-15-15-22-15-31a15 15 0 0 1 30 0c0 9-6 16-15 31z" fill="#2E9E4F"/>
  <circle cx="200" cy="173" r="5" fill="#fff"/></svg>`;

/** The map service: every position lies in the nearest city of the directory, and all maps look alike. */
export function mapRoutes() {
  const routes = new Hono();

  routes.get('/maps/api/geocode/json', (c) => {
    // '31.9,35.9' becomes 31.9 and 35.9, and a missing latlng becomes 0 and 0. Words instead of
    // numbers give NaN, for which no comparison holds, so the first city of the directory is kept.
    const [latitude = 0, longitude = 0] = (c.req.query('latlng') ?? '').split(',').map(Number);
    // A straight line in degrees, not kilometres: good enough to rank cities, but not a distance
    // to show.
    const distance = ({ at }: (typeof cities)[number]) => Math.hypot(at[0] - latitude, at[1] - longitude);
    // On a tie the earlier city stays. Having no starting value, reduce needs at least one city in
    // the directory.
    const { names, country } = cities.reduce((nearest, city) =>
      distance(city) < distance(nearest) ? city : nearest,
    );
    // A city without listed areas uses its own name as the area. The country's short name is cut
    // from its currency code, as JOD gives JO.
    return answer(c, {
      status: 'OK',
      results: [
        {
          formatted_address: `${names[1]}, ${country.names[1]}`,
          address_components: [
            { long_name: 'شارع الجامعة', types: ['route'] },
            { long_name: areasOf(names[1])[0] ?? names[0], types: ['sublocality_level_1'] },
            { long_name: names[0], types: ['administrative_area_level_2'] },
            { long_name: names[0], short_name: names[1], types: ['administrative_area_level_1', 'locality'] },
            { long_name: country.names[0], short_name: country.currency[1].slice(0, 2), types: ['country'] },
          ],
        },
      ],
    });
  });

  routes.get('/maps/api/place/autocomplete/json', (c) => {
    // Both sides are normalised the same way, so the typed text can match any part of the city's
    // names.
    const found = cities.filter(({ names }) => normalised(names).includes(normalised(c.req.query('input'))));
    const predictions = found.map(({ id, names, country }) => ({
      place_id: String(id),
      description: `${names[1]}, ${country.names[1]}`,
    }));
    return answer(c, { status: 'OK', predictions });
  });

  routes.get('/maps/api/place/details/json', (c) => {
    // An unknown id leaves lat undefined, which leads to the NOT_FOUND reply.
    const [lat, lng] = cities.find(({ id }) => String(id) === c.req.query('place_id'))?.at ?? [];
    return answer(c, lat ? { result: { geometry: { location: { lat, lng } } } } : { status: 'NOT_FOUND' });
  });

  routes.get('/maps/api/staticmap', (c) => c.body(STREET_MAP, 200, { 'content-type': 'image/svg+xml' }));

  return routes;
}

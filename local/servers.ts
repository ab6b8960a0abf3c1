/** Paths that only one server has. The others are told by their host. */
const byPath: [form: RegExp, server: string][] = [
  [/^\/active\/v1\//, '/main/'],
  [/^\/rest\/(?:[^/]+\/)?V1\//, '/store/'],
  [/^\/api-[\w-]+\.sendbird\.com$/, '/hosted-chat'],
  [/^\/v3\//, '/hosted-chat/'],
  [/^\/api\/v1\/chat\./, '/live-chat/'],
  [/^\/api\//, '/search/'],
  [/^\/media\/catalog\//, '/cdn/catalog/'],
  [/^\/cdn\//, '/cdn/'],
];

const host = /^\/([\w-]+(?:\.[\w-]+)+|localhost)(?::\d+)?(\/.*)$/;

/**
 * The app sends `https://HOST/PATH` as `/HOST/PATH`. This gives the path under the server that answers:
 * `/api.example.com/active/v1/phrs` becomes `/main/phrs`. Other paths are the browser app's own.
 */
export function serverPath(path: string): string {
  const [, name, inner = path] = host.exec(path) ?? [];
  // Its paths begin as those of the search do.
  if (name?.includes('currency')) return `/web${inner}`;
  for (const [form, server] of byPath) {
    if (form.test(inner)) return inner.replace(form, server);
  }
  if (name === undefined) return path;
  if (name.includes('processor')) return `/processor${inner}`;
  return name.includes('community') ? `/community${inner}` : `/web${inner}`;
}

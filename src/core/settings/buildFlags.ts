/** What a build is for. A staging or developer build changes these values. */
export const buildFlags: {
  country_code: string | null;
  production_mode: boolean;
  dev_menu: boolean;
  local?: boolean;
} = {
  country_code: null,
  production_mode: true,
  dev_menu: false,
};

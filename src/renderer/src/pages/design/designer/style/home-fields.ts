import { color, type FieldSpec, image, section, select, text, toggle } from '#shared/designer/fields'

const WITH_LOGO = { key: 'header.showLogo' }
const WITH_SEARCH = { key: 'search.enabled' }

/** Form fields for the home page's top bar, background and search bar. */
export const HOME_FIELDS: readonly FieldSpec[] = [
  section('Home header'),
  select(
    'header.showLogo',
    'Show',
    [
      [false, 'Store name'],
      [true, 'Logo'],
    ],
    { decode: Boolean },
  ),
  image('header.logoUrl', 'Logo', WITH_LOGO),
  text('header.title', 'Title', { placeholder: 'Home', showIf: { ...WITH_LOGO, not: true } }),
  select(
    'header.layout',
    'Layout',
    [
      ['default', 'Classic'],
      ['profileCenter', 'Profile + icons'],
    ],
    { decode: (layout) => (layout === 'profileCenter' ? layout : 'default') },
  ),
  color('header.style.backgroundColor', 'Header background', 'background'),
  color('header.style.textColor', 'Header text', 'text'),
  color('header.style.iconColor', 'Header icons', 'primary'),
  color('backgroundColor', 'Home background', 'background'),
  section('Search bar'),
  toggle('search.enabled', 'Show search bar'),
  text('search.placeholder', 'Placeholder text', { placeholder: 'Search products…', showIf: WITH_SEARCH }),
  color('search.backgroundColor', 'Search background', 'card', WITH_SEARCH),
  color('search.textColor', 'Search text', 'text', WITH_SEARCH),
  color('search.containerBackgroundColor', 'Behind the search bar', 'background', WITH_SEARCH),
]

import { BUILD_STEP } from '#shared/assistant'
import type { TabId } from '#shared/tabs'

export interface ToolRow {
  /** What the chat shows while the tool runs. */
  label: string
  /** Where the tool is offered: on every tab, or on those that own what it changes. */
  tabs: 'every' | readonly TabId[]
  /** `saves` a change of the design; `reports` saves none, but its result may tell of one. */
  design: 'none' | 'saves' | 'reports'
  /** Tells the agent that it can call the tool without a second thought. */
  hints?: 'reads' | 'reads the web'
}

/** Every tool of the assistant, in the order in which the agent sees them. What a tool does stands in `tools`. */
const TOOLS = {
  list_my_stores: { label: 'Looking at your stores', tabs: 'every', design: 'none', hints: 'reads' },
  get_app_design: { label: 'Reading your app design', tabs: 'every', design: 'none', hints: 'reads' },
  get_block: { label: 'Reading a section', tabs: 'every', design: 'none', hints: 'reads' },
  list_block_types: { label: 'Checking the sections you can add', tabs: 'every', design: 'none', hints: 'reads' },
  get_options: { label: 'Checking what can change', tabs: 'every', design: 'none', hints: 'reads' },
  set_colors: { label: 'Changing your colours', tabs: ['simulator'], design: 'saves' },
  update_block: { label: 'Updating a section', tabs: ['simulator'], design: 'saves' },
  add_block: { label: 'Adding a section', tabs: ['simulator'], design: 'saves' },
  remove_block: { label: 'Removing a section', tabs: ['simulator'], design: 'saves' },
  move_block: { label: 'Moving a section', tabs: ['simulator'], design: 'saves' },
  update_screen: { label: 'Updating a screen', tabs: ['simulator'], design: 'saves' },
  update_bottom_tabs: { label: 'Updating the bottom tabs', tabs: ['simulator'], design: 'saves' },
  get_design_options: { label: 'Checking the design options', tabs: 'every', design: 'none' },
  set_app_theme: { label: 'Changing the colour mode', tabs: ['simulator'], design: 'saves' },
  set_background: { label: 'Changing a background', tabs: ['simulator'], design: 'saves' },
  set_tab_bar: { label: 'Designing the tab bar', tabs: ['simulator'], design: 'saves' },
  set_cards: { label: 'Designing the product cards', tabs: ['simulator'], design: 'saves' },
  set_typography: { label: 'Changing the fonts', tabs: ['simulator'], design: 'saves' },
  set_header_search: { label: 'Designing the header and search', tabs: ['simulator'], design: 'saves' },
  set_drop_banner: { label: 'Designing the offer drop banner', tabs: ['simulator'], design: 'saves' },
  set_page_colors: { label: 'Colouring a page', tabs: ['simulator'], design: 'saves' },
  set_page_padding: { label: 'Spacing a page', tabs: ['simulator'], design: 'saves' },
  set_festive_header: { label: 'Animating the top bar', tabs: ['simulator'], design: 'saves' },
  get_upload_guide: { label: 'Looking up where to upload', tabs: 'every', design: 'reports' },
  get_publish_status: { label: 'Checking your app, builds and stores', tabs: 'every', design: 'none', hints: 'reads' },
  save_apple_key: { label: 'Saving your Apple key', tabs: ['builds', 'deploy'], design: 'none' },
  generate_ios_signing: { label: 'Setting up iPhone signing', tabs: ['builds'], design: 'none' },
  list_ios_certificates: { label: 'Checking your Apple certificates', tabs: 'every', design: 'none', hints: 'reads' },
  revoke_ios_certificate: { label: 'Removing an Apple certificate', tabs: ['builds'], design: 'none' },
  report_to_tessaly: { label: 'Telling the Tessaly team', tabs: 'every', design: 'none' },
  start_build: { label: BUILD_STEP, tabs: ['builds'], design: 'none' },
  get_update_status: { label: 'Checking what an update can send', tabs: 'every', design: 'none', hints: 'reads' },
  send_design_update: { label: 'Sending the design update', tabs: ['updates'], design: 'none' },
  submit_build: { label: 'Sending a build to the store', tabs: ['deploy'], design: 'none' },
  get_page_options: { label: 'Checking what each page can take', tabs: 'every', design: 'none', hints: 'reads' },
  set_page_slot: { label: 'Placing a section on a page', tabs: ['simulator'], design: 'saves' },
  get_copy_keys: { label: 'Looking up the app texts', tabs: 'every', design: 'none', hints: 'reads' },
  set_copy: { label: 'Rewording the app', tabs: ['simulator'], design: 'saves' },
  set_page_hide: { label: 'Showing or hiding page elements', tabs: ['simulator'], design: 'saves' },
  add_sponsor_banner: { label: 'Adding a sponsor banner', tabs: ['simulator'], design: 'saves' },
  set_product_page: { label: 'Designing the product page', tabs: ['simulator'], design: 'saves' },
  get_category_nav: { label: 'Looking at the category selector', tabs: 'every', design: 'none', hints: 'reads' },
  set_category_nav: { label: 'Designing the category selector', tabs: ['simulator'], design: 'saves' },
  place_category_block: { label: 'Placing a block between products', tabs: ['simulator'], design: 'saves' },
  set_buttons: { label: 'Designing the buttons', tabs: ['simulator'], design: 'saves' },
  set_order_status_look: { label: 'Colouring the order statuses', tabs: ['simulator'], design: 'saves' },
  set_skeleton: { label: 'Colouring the loading placeholders', tabs: ['simulator'], design: 'saves' },
  set_profile_tiles: { label: 'Designing the Profile tiles', tabs: ['simulator'], design: 'saves' },
  set_auth_screens: { label: 'Designing the sign-in screens', tabs: ['simulator'], design: 'saves' },
  set_cart_item_card: { label: 'Designing the cart items', tabs: ['simulator'], design: 'saves' },
  set_cart_sections: { label: 'Setting up the cart sections', tabs: ['simulator'], design: 'saves' },
  set_order_card: { label: 'Designing the order cards', tabs: ['simulator'], design: 'saves' },
  set_empty_state: { label: 'Designing an empty state', tabs: ['simulator'], design: 'saves' },
  set_card_look: { label: 'Designing the product cards', tabs: ['simulator'], design: 'saves' },
  set_category_grid: { label: 'Laying out the category grid', tabs: ['simulator'], design: 'saves' },
  add_category_showcase: { label: 'Building a category showcase', tabs: ['simulator'], design: 'saves' },
  undo_last_changes: { label: 'Going back to the earlier design', tabs: ['simulator'], design: 'none' },
  list_snapshots: { label: 'Looking at your backups', tabs: 'every', design: 'none', hints: 'reads' },
  save_snapshot: { label: 'Saving a backup', tabs: ['backup'], design: 'none' },
  list_media: { label: 'Looking at your Media library', tabs: 'every', design: 'none', hints: 'reads' },
  save_to_media: { label: 'Saving to your Media library', tabs: ['media', 'simulator'], design: 'none' },
  review_design: { label: 'Checking the design for problems', tabs: 'every', design: 'none', hints: 'reads' },
  see_preview: { label: 'Looking at the preview', tabs: 'every', design: 'none', hints: 'reads' },
  show_in_preview: { label: 'Showing it in the preview', tabs: 'every', design: 'none', hints: 'reads' },
  theme_from_banner: { label: 'Colouring the page from the banner', tabs: ['simulator'], design: 'saves' },
  edit_page_blocks: { label: 'Editing a page', tabs: ['simulator'], design: 'saves' },
  set_section_style: { label: 'Styling a section', tabs: ['simulator'], design: 'saves' },
  set_text_animation: { label: 'Animating the text', tabs: ['simulator'], design: 'saves' },
  add_layout_block: { label: 'Building a custom section', tabs: ['simulator'], design: 'saves' },
  get_catalog: { label: 'Looking at your products', tabs: 'every', design: 'none', hints: 'reads' },
  inspect_website: { label: 'Reading your website', tabs: 'every', design: 'none', hints: 'reads the web' },
  research_store: { label: 'Researching your shop', tabs: 'every', design: 'none', hints: 'reads the web' },
  research_reference: { label: 'Looking it up online', tabs: 'every', design: 'none' },
  research_festival: { label: 'Researching the festival look', tabs: 'every', design: 'none', hints: 'reads the web' },
  check_store_url: { label: 'Checking your store', tabs: 'every', design: 'none', hints: 'reads' },
  connect_store: { label: 'Getting your connect link', tabs: 'every', design: 'none' },
  check_connection: { label: 'Checking the connection', tabs: 'every', design: 'none', hints: 'reads' },
  get_test_login: { label: 'Checking the test login', tabs: 'every', design: 'none' },
  get_store_settings: { label: 'Checking the store settings', tabs: 'every', design: 'none' },
  set_test_login: { label: 'Setting the test login', tabs: ['simulator'], design: 'none' },
  preview_read: { label: 'Reading the preview screen', tabs: 'every', design: 'none' },
  preview_do: { label: 'Using the preview', tabs: ['simulator'], design: 'none' },
  place_test_cod_order: { label: 'Placing a cash-on-delivery test order', tabs: ['simulator'], design: 'none' },
  search_icons: { label: 'Looking through the icon library', tabs: 'every', design: 'none' },
  search_photos: { label: 'Looking through free photos', tabs: 'every', design: 'none' },
  use_icon: { label: 'Adding an icon', tabs: ['simulator', 'appdetails'], design: 'none' },
  create_poster: { label: 'Designing a poster', tabs: ['simulator', 'appdetails'], design: 'none' },
  create_video_banner: { label: 'Making a video banner', tabs: ['simulator'], design: 'none' },
  cut_out_product_photos: { label: 'Cutting out product photos', tabs: ['simulator', 'media'], design: 'none' },
  create_store_screenshots: { label: 'Making store screenshots', tabs: ['screenshots'], design: 'none' },
  upload_attachment: { label: 'Uploading your image', tabs: ['simulator', 'media', 'appdetails'], design: 'none' },
  set_app_image: { label: 'Updating your app icon', tabs: ['appdetails'], design: 'reports' },
  add_store: { label: 'Adding your store', tabs: 'every', design: 'none' },
  record_scope_answer: { label: 'Noting your answer', tabs: ['simulator'], design: 'none' },
} as const satisfies Record<string, ToolRow>

export type ToolName = keyof typeof TOOLS

export const TOOL_ORDER = Object.keys(TOOLS) as ToolName[]

export const toolRow = (name: ToolName): ToolRow => TOOLS[name]

export function isToolName(name: string): name is ToolName {
  return Object.hasOwn(TOOLS, name)
}

/** The agent's helper that draws banners has a step in the chat too. */
export function toolLabel(name: string): string {
  if (name === 'Agent') return 'Asking the creative designer'
  return isToolName(name) ? toolRow(name).label : 'Working'
}

/** A tool that stands in no row is never offered. */
export function toolAllowed(name: string, tab: TabId): boolean {
  if (!isToolName(name)) return false
  const { tabs } = toolRow(name)
  return tabs === 'every' || tabs.includes(tab)
}

/** The tabs on which something can be changed from the chat. */
export const OWNING_TABS: ReadonlySet<TabId> = new Set(
  TOOL_ORDER.flatMap((name) => {
    const { tabs } = toolRow(name)
    return tabs === 'every' ? [] : tabs
  }),
)

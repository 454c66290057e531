import { BUILD_STEP_LABEL, UNDO_STEP_LABEL } from '#shared/assistant'
import type { TabId } from '#shared/tabs'

export interface ToolInfo {
  /** Shown in the chat while the tool runs. */
  label: string
  /** The tabs on which the assistant can use the tool. */
  tabs: 'every' | readonly TabId[]
  /**
   * `saves`: changes the saved design. `reports`: leaves the design as it is, but its result is listed among the
   * reply's design changes.
   */
  design: 'none' | 'saves' | 'reports'
  /** Marks the tool as read-only for Claude Code, which may then call it at any time. */
  hints?: 'reads' | 'reads the web'
}

const readOnly = (label: string) => ({ label, tabs: 'every', design: 'none', hints: 'reads' }) as const
const changesDesign = (label: string) => ({ label, tabs: ['simulator'], design: 'saves' }) as const

/** All tools of the assistant, in the order in which the agent sees them. The folder `tools` implements them. */
const TOOLS = {
  list_my_stores: readOnly('Looking at your stores'),
  get_app_design: readOnly('Reading your app design'),
  get_block: readOnly('Reading a section'),
  list_block_types: readOnly('Checking the sections you can add'),
  get_options: readOnly('Checking what can change'),
  set_colors: changesDesign('Changing your colours'),
  update_block: changesDesign('Updating a section'),
  add_block: changesDesign('Adding a section'),
  remove_block: changesDesign('Removing a section'),
  move_block: changesDesign('Moving a section'),
  update_screen: changesDesign('Updating a screen'),
  update_bottom_tabs: changesDesign('Updating the bottom tabs'),
  get_design_options: { label: 'Checking the design options', tabs: 'every', design: 'none' },
  set_app_theme: changesDesign('Changing the colour mode'),
  set_background: changesDesign('Changing a background'),
  set_tab_bar: changesDesign('Designing the tab bar'),
  set_cards: changesDesign('Designing the product cards'),
  set_typography: changesDesign('Changing the fonts'),
  set_header_search: changesDesign('Designing the header and search'),
  set_drop_banner: changesDesign('Designing the offer drop banner'),
  set_page_colors: changesDesign('Colouring a page'),
  set_page_padding: changesDesign('Spacing a page'),
  set_festive_header: changesDesign('Animating the top bar'),
  get_upload_guide: { label: 'Looking up where to upload', tabs: 'every', design: 'reports' },
  get_publish_status: readOnly('Checking your app, builds and stores'),
  save_apple_key: { label: 'Saving your Apple key', tabs: ['builds', 'deploy'], design: 'none' },
  generate_ios_signing: { label: 'Setting up iPhone signing', tabs: ['builds'], design: 'none' },
  list_ios_certificates: readOnly('Checking your Apple certificates'),
  revoke_ios_certificate: { label: 'Removing an Apple certificate', tabs: ['builds'], design: 'none' },
  report_to_tessaly: { label: 'Telling the Tessaly team', tabs: 'every', design: 'none' },
  start_build: { label: BUILD_STEP_LABEL, tabs: ['builds'], design: 'none' },
  get_update_status: readOnly('Checking what an update can send'),
  send_design_update: { label: 'Sending the design update', tabs: ['updates'], design: 'none' },
  submit_build: { label: 'Sending a build to the store', tabs: ['deploy'], design: 'none' },
  get_page_options: readOnly('Checking what each page can take'),
  set_page_slot: changesDesign('Placing a section on a page'),
  get_copy_keys: readOnly('Looking up the app texts'),
  set_copy: changesDesign('Rewording the app'),
  set_page_hide: changesDesign('Showing or hiding page elements'),
  add_sponsor_banner: changesDesign('Adding a sponsor banner'),
  set_product_page: changesDesign('Designing the product page'),
  get_category_nav: readOnly('Looking at the category selector'),
  set_category_nav: changesDesign('Designing the category selector'),
  place_category_block: changesDesign('Placing a block between products'),
  set_buttons: changesDesign('Designing the buttons'),
  set_order_status_look: changesDesign('Colouring the order statuses'),
  set_skeleton: changesDesign('Colouring the loading placeholders'),
  set_profile_tiles: changesDesign('Designing the Profile tiles'),
  set_auth_screens: changesDesign('Designing the sign-in screens'),
  set_cart_item_card: changesDesign('Designing the cart items'),
  set_cart_sections: changesDesign('Setting up the cart sections'),
  set_order_card: changesDesign('Designing the order cards'),
  set_empty_state: changesDesign('Designing an empty state'),
  set_card_look: changesDesign('Designing the product cards'),
  set_category_grid: changesDesign('Laying out the category grid'),
  add_category_showcase: changesDesign('Building a category showcase'),
  undo_last_changes: { label: UNDO_STEP_LABEL, tabs: ['simulator'], design: 'none' },
  list_snapshots: readOnly('Looking at your backups'),
  save_snapshot: { label: 'Saving a backup', tabs: ['backup'], design: 'none' },
  list_media: readOnly('Looking at your Media library'),
  save_to_media: { label: 'Saving to your Media library', tabs: ['media', 'simulator'], design: 'none' },
  review_design: readOnly('Checking the design for problems'),
  see_preview: readOnly('Looking at the preview'),
  show_in_preview: readOnly('Showing it in the preview'),
  theme_from_banner: changesDesign('Colouring the page from the banner'),
  edit_page_blocks: changesDesign('Editing a page'),
  set_section_style: changesDesign('Styling a section'),
  set_text_animation: changesDesign('Animating the text'),
  add_layout_block: changesDesign('Building a custom section'),
  get_catalog: readOnly('Looking at your products'),
  inspect_website: { label: 'Reading your website', tabs: 'every', design: 'none', hints: 'reads the web' },
  research_store: { label: 'Researching your shop', tabs: 'every', design: 'none', hints: 'reads the web' },
  research_reference: { label: 'Looking it up online', tabs: 'every', design: 'none' },
  research_festival: { label: 'Researching the festival look', tabs: 'every', design: 'none', hints: 'reads the web' },
  check_store_url: readOnly('Checking your store'),
  connect_store: { label: 'Getting your connect link', tabs: 'every', design: 'none' },
  check_connection: readOnly('Checking the connection'),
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
} as const satisfies Record<string, ToolInfo>

export type ToolName = keyof typeof TOOLS

/** Names of the tools that change the saved design. */
export type DesignToolName = {
  [Name in ToolName]: (typeof TOOLS)[Name]['design'] extends 'saves' ? Name : never
}[ToolName]

export const TOOL_NAMES = Object.keys(TOOLS) as ToolName[]

export const getToolInfo = (name: ToolName): ToolInfo => TOOLS[name]

export function isToolName(name: string): name is ToolName {
  return Object.hasOwn(TOOLS, name)
}

/** Returns the chat's label for a tool call. Claude Code's own tool `Agent` starts the subagent that draws banners. */
export function getToolLabel(name: string): string {
  if (name === 'Agent') return 'Asking the creative designer'
  return isToolName(name) ? getToolInfo(name).label : 'Working'
}

/** Whether the tool can be used on the tab; false for unknown tools. */
export function toolAllowed(name: string, tab: TabId): boolean {
  if (!isToolName(name)) return false
  const { tabs } = getToolInfo(name)
  return tabs === 'every' || tabs.includes(tab)
}

/** Tabs on which the assistant can change something: those with tools that aren't available on every tab. */
export const TABS_WITH_OWN_TOOLS: ReadonlySet<TabId> = new Set(
  TOOL_NAMES.flatMap((name) => {
    const { tabs } = getToolInfo(name)
    return tabs === 'every' ? [] : tabs
  }),
)

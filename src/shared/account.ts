/** The signed-in merchant. */
export interface Session {
  email: string
  name: string | null
  id: string | null
}

export interface StoreSummary {
  id: string
  name: string
  url: string | null
  platform: string | null
  status: string | null
  role: string | null
}

/** A step to connect a store: a button that opens `url` in the merchant's browser. */
export interface ConnectStep {
  label: string
  url: string
}

export interface AddStoreResult {
  store: StoreSummary
  steps: ConnectStep[]
  alreadyAdded?: true
}

export interface AppSummary {
  id: string
  appName: string
  status: string | null
  iosBundleIdentifier: string | null
  androidPackageName: string | null
  storeName: string | null
}

export { Page } from './page'
export { Bar, PageBar } from './page-bar'
export { StoreBar } from './store-bar'

/** An e-mail that is on its way to customers of a store, or did not reach all of them: nobody may get it twice. */
export interface Campaign {
  subject: string
  body: string
  /** Those who got it, and those who may have: nobody knows of them. Each by the number in the customer's id. */
  got: string[]
  unsure: string[]
  /** There are others to whom it should have gone. */
  isOpen: boolean
}

export const isSameEmail = (one: Pick<Campaign, 'subject' | 'body'>, other: Pick<Campaign, 'subject' | 'body'>) =>
  one.subject === other.subject && one.body === other.body

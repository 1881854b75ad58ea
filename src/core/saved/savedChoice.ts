import { storage } from '@/platform/storage'

type StoredForm<Choice> = { read: (text: string | null) => unknown; write: (choice: Choice) => string }

const plainText = { read: (text: string | null) => text, write: (choice: string) => choice }

/** Keeps one of several choices for the next start of the app. */
export function savedChoice<Choice extends string>(
  key: string,
  choices: readonly Choice[],
  form: StoredForm<Choice> = plainText,
) {
  let saves = 0
  return {
    /** Undefined if no known choice is stored, or if the user has chosen while the storage was being read. */
    load: async (): Promise<Choice | undefined> => {
      const savesBefore = saves
      const stored = form.read(await storage.get(key))
      return saves === savesBefore ? choices.find(choice => choice === stored) : undefined
    },
    save: async (choice: Choice): Promise<void> => {
      saves += 1
      await storage.set(key, form.write(choice))
    },
  }
}

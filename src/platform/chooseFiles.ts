/** iOS closes the dialog before it prepares the chosen photos. */
const PREPARING_MS = 10_000

/** Opens the browser's file dialog; empty if the user cancels. */
export const chooseFiles = (options: { accept?: string; multiple?: boolean } = {}) =>
  new Promise<File[]>(resolve => {
    const input = Object.assign(document.createElement('input'), { type: 'file', hidden: true, ...options })
    const finish = () => {
      input.remove()
      resolve([...(input.files ?? [])])
    }
    input.onchange = finish
    input.oncancel = finish
    // Browsers from before 2023 have neither the `cancel` event nor popovers. There, a press on the page shows that the
    // dialog is closed.
    if (!('popover' in input)) addEventListener('pointerdown', () => setTimeout(finish, PREPARING_MS), { once: true })
    document.body.append(input)
    input.click()
  })

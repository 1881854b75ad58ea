export const escapeHtml = (text: string) => text.replace(/[&<>"']/g, character => `&#${character.charCodeAt(0)};`)

/** A whole page. The title is escaped here; the content is HTML whose values are escaped already. */
export const page = (title: string, content: string, head = '') => `<!doctype html>
<html lang="pl">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escapeHtml(title)}</title>
${head}
<style>
:root { color-scheme: light dark; --back: #f5f5f7; --card: #fff; --text: #1d1d1f; --quiet: #6e6e73; --accent: #047857 }
@media (prefers-color-scheme: dark) {
  :root { --back: #000; --card: #1c1c1e; --text: #f5f5f7; --quiet: #98989d; --accent: #34d399 }
}
body { margin: 0; background: var(--back); color: var(--text); font: 17px/1.55 system-ui, sans-serif }
main { max-width: 40rem; margin: 0 auto; padding: 2rem 1.25rem 4rem }
h1 { font-size: 1.7rem; line-height: 1.2 } h2 { font-size: 1.2rem; margin-top: 2rem }
p, li { color: var(--text) } small, .quiet { color: var(--quiet) }
a { color: var(--accent) } img { width: 100%; border-radius: 1.25rem; display: block }
.price { font-size: 1.5rem; font-weight: 700; margin: .5rem 0 }
.button { display: inline-block; margin-top: 1rem; padding: .8rem 1.4rem; border-radius: 2rem; font-weight: 600;
  text-decoration: none; background: #047857; color: #fff }
</style>
</head>
<body><main>
${content}
</main></body>
</html>
`

import { mkdirSync, readdirSync, statSync, writeFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';

// `npm run sheet` creates out/sheet.html, a page with all pictures and sounds of the portal, to
// compare them side by side.

const TOP = join(import.meta.dirname, '..');
const PAGE = join(import.meta.dirname, 'out/sheet.html');

const files = ['public', 'site']
  .flatMap(folder =>
    readdirSync(join(TOP, folder), { recursive: true, encoding: 'utf8' }).map(file =>
      join(folder, file),
    ),
  )
  .filter(file => /\.(webp|png|ico|mp3|wav)$/.test(file))
  .sort();

const folders = [...new Set(files.map(file => dirname(file)))];

const name = (file: string): string => {
  const { size } = statSync(join(TOP, file));
  return `${relative(dirname(file), file)} <small>${Math.ceil(size / 1024)} KB</small>`;
};
const address = (file: string) => relative(dirname(PAGE), join(TOP, file));

const entry = (file: string): string =>
  /\.(mp3|wav)$/.test(file)
    ? `<button data-sound="${address(file)}">▶ ${name(file)}</button>`
    : `<a href="${address(file)}"><img src="${address(file)}" loading="lazy" alt="">${name(file)}</a>`;

const sections = folders.map(folder => {
  const members = files.filter(file => dirname(file) === folder);
  return `<h2>${folder}</h2><div>${members.map(entry).join('\n')}</div>`;
});

mkdirSync(dirname(PAGE), { recursive: true });
writeFileSync(
  PAGE,
  `<!doctype html><meta charset="utf-8"><title>Contact sheet</title>
<style>
  body { margin: 24px; background: #2a1730; color: #fff3d6; font: 14px/1.3 sans-serif }
  h2 { margin: 28px 0 8px; color: #ffc932; font-size: 18px }
  div { display: flex; flex-wrap: wrap; gap: 14px; align-items: end }
  a { display: grid; justify-items: center; max-width: 420px; color: inherit; text-decoration: none }
  img { max-width: 100%; max-height: 200px }
  small { color: #cdb48a }
  button { padding: 10px 14px; border: 0; border-radius: 8px; background: #5a1428; color: inherit; font: inherit }
  button.playing { background: #16a53a }
</style>
${sections.join('\n')}
<script>
  // Clicking again stops a sound. Sounds that loop in the games loop here, too.
  for (const button of document.querySelectorAll('button')) {
    const sound = new Audio(button.dataset.sound);
    sound.preload = 'none';
    sound.loop = /roll_music|count_sound|redblack/.test(sound.src);
    sound.onplay = () => button.classList.add('playing');
    sound.onpause = sound.onended = () => button.classList.remove('playing');
    button.onclick = () => (sound.paused ? sound.play() : sound.pause());
  }
</script>
`,
);
console.log(`${files.length} files on ${relative(process.cwd(), PAGE)}`);

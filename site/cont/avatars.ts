import { markup } from '../base/dom.ts';

interface Symbol {
  main: string;
  dark: string;
  shape: string;
}

/**
 * SVG shapes in a 100 × 100 view box. The letter "A" of the last one is taken from the font Cinzel.
 */
const AVATARS: Record<string, Symbol> = {
  a1: {
    main: '#f5c542',
    dark: '#8a5a0a',
    shape:
      '<path d="M50 11a19 19 0 1 1 0 38a19 19 0 1 1 0-38M14 90C14 64 32 54 50 54S86 64 86 90Z"/>',
  },
  a2: {
    main: '#ff5d5d',
    dark: '#7a0a14',
    shape:
      '<path d="M50 88C20 66 9 50 9 34C9 20 20 11 32 11C40 11 46 15 50 23C54 15 60 11 68 11C80 11 91 20 91 34C91 50 80 66 50 88Z"/>',
  },
  a3: {
    main: '#6ea8ff',
    dark: '#0a2a7a',
    shape:
      '<path d="M50 8C70 31 88 44 88 60C88 72 79 79 69 79C62 79 57 76 54 72C55 80 58 87 64 92H36C42 87 45 80 46 72C43 76 38 79 31 79C21 79 12 72 12 60C12 44 30 31 50 8Z"/>',
  },
  a4: {
    main: '#7dff3a',
    dark: '#155a05',
    shape:
      '<path d="M50 8a20 20 0 0 1 17 31a20 20 0 1 1-13 33C55 81 58 88 64 92H36C42 88 45 81 46 72a20 20 0 1 1-13-33A20 20 0 0 1 50 8Z"/>',
  },
  a5: { main: '#ffb24a', dark: '#7a3a05', shape: '<path d="M50 6L82 50L50 94L18 50Z"/>' },
  a6: {
    main: '#c87bff',
    dark: '#3e0a7a',
    shape:
      '<path d="M15 74L8 34a6 6 0 1 1 3-1L30 50L47 19a7 7 0 1 1 6 0L70 50L89 33a6 6 0 1 1 3 1L85 74ZM16 79H84V90H16Z"/>',
  },
  a7: {
    main: '#45e0d4',
    dark: '#06504a',
    shape: '<path d="M50 6 62 37 95 38 69 59 78 91 50 73 22 91 31 59 5 38 38 37Z"/>',
  },
  a8: {
    main: '#ff7ad1',
    dark: '#7a0a50',
    shape:
      '<path d="M18 12H82V30C64 50 56 70 54 92H30C33 68 42 50 56 33H32C29 33 27 35 26 40H18Z"/>',
  },
  a9: {
    main: '#ffe27a',
    dark: '#7a5a05',
    shape:
      '<circle cx="50" cy="50" r="42"/><path d="M62 36c-4-7-24-8-24 3c0 14 25 7 25 21c0 12-23 11-27 2M50 24v52" fill="none" stroke="#5a3f02" stroke-width="7"/><circle cx="50" cy="50" r="34" fill="none" stroke="#7a5a05" stroke-width="2.5"/>',
  },
  a10: {
    main: '#9ad1ff',
    dark: '#0a3e6a',
    shape:
      '<rect x="11" y="11" width="78" height="78" rx="16"/><path d="M31 31h0M69 31h0M50 50h0M31 69h0M69 69h0" stroke="#06203a" stroke-width="16" stroke-linecap="round"/>',
  },
  a11: {
    main: '#ff9f6e',
    dark: '#7a2a05',
    shape:
      '<path d="M30 62C34 40 48 22 66 12C70 30 72 46 70 58" fill="none" stroke="#ff9f6e" stroke-width="5"/><path d="M30 52a20 20 0 1 1 0 40a20 20 0 1 1 0-40M70 50a20 20 0 1 1 0 40a20 20 0 1 1 0-40"/>',
  },
  a12: {
    main: '#e6e6e6',
    dark: '#3a3a44',
    shape:
      '<path d="M48 16L49 16L79 78Q81 81 82 82L82 82Q85 83 87 83L87 83L88 83L88 84L52 84L52 83L53 83Q55 83 56 82Q58 80 56 77L56 77L56 77L53 68L33 68L29 77L29 77Q28 79 29 80Q29 82 30 82Q31 83 33 83L33 83L33 83L33 84L12 84L12 83L13 83Q15 83 18 82L18 82Q20 81 21 78L21 78L43 30Q43 29 44 27Q45 25 46 23Q47 21 48 19Q48 17 48 16L48 16ZM51 64L43 45L35 64L51 64Z"/>',
  },
};

export const AVATAR_IDS = Object.keys(AVATARS);

/** Draws an avatar. Its gradient gets a random id, because a page may contain several avatars. */
export function drawAvatar(id: string | undefined): SVGElement {
  const { main, dark, shape } = AVATARS[AVATAR_IDS.includes(id ?? '') ? id! : 'a1'];
  const name = `ag${Math.random().toString(36).slice(2, 8)}`;
  return markup<SVGElement>(`<svg viewBox="0 0 100 100" aria-hidden="true">
    <linearGradient id="${name}" x2="0" y2="1">
      <stop stop-color="#fff" stop-opacity=".9"/><stop offset=".25" stop-color="${main}"/><stop offset="1" stop-color="${dark}"/>
    </linearGradient>
    <g fill="url(#${name})">${shape}</g>
  </svg>`);
}

export const colourOf = (id: string | undefined): string => (AVATARS[id ?? ''] ?? AVATARS.a1).main;

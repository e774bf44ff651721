import type { SlotTheme } from '../../../logic/slots/theme.ts';
import { scope } from '../../base/scope.ts';

declare module '../../base/scope.ts' {
  interface PageScope {
    /** The slot machine of this page; set before any module runs. */
    VESK_THEME?: SlotTheme;
  }
}

export const theme = scope.VESK_THEME as SlotTheme;

const version = theme.imgVer ? `?v=${theme.imgVer}` : '';

export const picture = (symbol: number): string =>
  `${theme.img}${theme.symbols[symbol].id}.webp${version}`;

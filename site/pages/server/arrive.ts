// The page's panel waits out of sight until its texts are translated.
document.querySelector<HTMLElement>('.panel')?.style.removeProperty('animation-delay');

// Shows the page's panel, which is invisible until its texts have been translated.
document.querySelector<HTMLElement>('.panel')?.style.removeProperty('animation-delay');

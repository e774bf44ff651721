// The one door to the rules: every published object under its published name.

export {};

-- Copied for each cell of bag and bank, and wherever a slot has no place of its own in a window.
return (include "ui/things.part").slot "CommonItem"

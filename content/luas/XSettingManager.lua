-- What the player has ticked in his settings, by the numbers of its boxes: he picks up all that he can, and nothing else.
XSettingManager = {}

local firstPickUp, lastPickUp = 10, 17

function XSettingManager.CIsCheckInSettingUI(box) return box >= firstPickUp and box <= lastPickUp end

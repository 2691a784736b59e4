-- What the player has ticked in his settings, by the numbers of its boxes: he picks up all that he can, and nothing else.
XSettingManager = {}

local firstPickUp, lastPickUp = 10, 17

function XSettingManager.CIsCheckInSettingUI(box) return box >= firstPickUp and box <= lastPickUp end

-- The boxes of the chat have numbers of their own. All are ticked at first.
local unticked = {}

function XSettingManager.CIsChatCheckInSettingUI(box) return not unticked[box] end

function XSettingManager.CSetSettingUIChatCheckValue(isTicked, box) unticked[box] = not isTicked end

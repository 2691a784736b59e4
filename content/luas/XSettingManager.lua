-- What the player has ticked in his settings, by the numbers of its boxes: at first, to pick up all that he can.
XSettingManager = {}

local firstPickUp, lastPickUp = 10, 17

local ticked = {}
for box = firstPickUp, lastPickUp do ticked[box] = true end

function XSettingManager.CIsCheckInSettingUI(box) return ticked[box] or false end

function XSettingManager.CSetSettingUICheckValue(isTicked, box) ticked[box] = isTicked end

-- The boxes of the chat have numbers of their own. All are ticked at first.
local unticked = {}

function XSettingManager.CIsChatCheckInSettingUI(box) return not unticked[box] end

function XSettingManager.CSetSettingUIChatCheckValue(isTicked, box) unticked[box] = not isTicked end

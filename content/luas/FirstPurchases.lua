-- Who buys a product for the first time gets more, and reaches a goal by it. The page that sells hears that from here.
local goals = 2930 -- their group

HearEvents({ EEvent.Achieve_One_Finish }, function(_, arguments)
    local goal = Rows("XCfgAchieve"):LuaGetConfig(arguments[0])
    if goal and goal.groupId == goals then
        SendEvent(EEvent.ChargeAchieveFinish, arguments[0])
    end
end)

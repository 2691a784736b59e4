-- The buttons to which the tutorial points, by its steps, and what begins a lesson that belongs to a quest. Windows of the
-- client tell their own buttons (the table GuideButton).
Tutorial = {}

local texts = {
    emptyHands = 631000, wear = 4035, noWeapon = 631001, welcome = 631020, opened = 630172, goOn = 630171,
    forge = 625000, guild = 627000, mall = 626000, treasure = 626700, bag = 4056, shop = 630170, ranks = 12998,
    wardrobe = 11580, points = 12981, wash = 13043, suits = 13013, refining = 11548,
}

local function tutorial() return XGuideManager.Sp() end

-- --- Buttons ---

local function bagCell(item)
    return function()
        for place = 0, 39 do
            local one = Things.Own():GetItem(0, place)
            if one and one.wItemId == item then
                return ("BagPage/bagPanel/ItemPanel/panel/List%d/cell%d"):format(math.floor(place / 5) % 6, place % 5)
            end
        end
    end
end
local gift, ore = 41006, 41011 -- what newcomers get, and what Field Rats leave
local function saleCell()
    local sale = UIManager:FindUI(EUIPanel.eBagSellItemUI)
    return sale and sale:PathOf(ore)
end

-- A window and a path in it; the path may be found out.
local itemTip, unpacked = 62000, 63100 -- windows
local character, skills, sale = EUIPanel.eRolePropUI, EUIPanel.eSkillUI, EUIPanel.eBagSellItemUI
local tabs, team = EUIPanel.eTaskAndTeamUI, EUIPanel.eTeamMainUI
local answer, menu = { EUIPanel.eNpcDialog, "Buttons/XNpcBtnItem3" }, { EUIPanel.eFunctionUI, "Menu" }
local bag = { EUIPanel.eBagShortKeyUI, "bag/bag" }
local function entry(window) return { EUIPanel.eFunctionUI, "List/Buttons/" .. window } end
local buttons = {
    [102] = { EUIPanel.eTaskUI, "Quest" },
    [2902] = { itemTip, "Buttons/Main" },
    [3101] = answer,
    [3201] = { skills, "skill/commonattack" }, [3202] = { skills, "autofight" },
    [3302] = bag,
    [3303] = { character, bagCell(gift) },
    [3304] = { itemTip, "Buttons/Main" }, [3305] = { unpacked, "panel/Take" },
    [3402] = bag, [3404] = { sale, saleCell }, [3405] = { sale, "Sell" },
    [3502] = menu, [3503] = entry(character),
    [3602] = menu, [3603] = entry(EUIPanel.eStrengthenWindowUI),
    [3802] = { skills, "skill/skill_mount" },
    [4003] = menu, [4004] = entry(character),
    [4005] = { character, "RootWin/scrollbg/left-scroll/grid/touxian" }, [4006] = { character, "Touxian/upbtn" },
    [4102] = { tabs, "task_button/team_button" }, [4103] = { tabs, "task_button/team_button" },
    [4104] = { team, "InviteAll" }, [4105] = { team, "close-btn" },
}

local function find(window, path)
    local view = XUIManager.Sp():IsShow(window) and LuaStaticTools.GetUILogic(window)
    if type(path) == "function" then path = path() end
    return view and path and view.object:Find(path)
end

-- It looks for the button of its step, again and again.
HearEvents({ EEvent.PlayerGuide_StepStart }, function(_, arguments)
    local step, button = tutorial():GetCurGudieCfg(), buttons[arguments[0]]
    local object = step and button and find(button[1], button[2])
    if object then LuaStaticTools.AddGuide(object, nil, step.groupID, step.groupInnderID) end
end)

-- While the menu is unfolded, the skills are away, and a tap on its button would fold it up.
HearEvents({ EEvent.Guide_ShowState_Change }, function()
    local step, functions = tutorial():GetCurGudieCfg(), UIManager:FindUI(EUIPanel.eFunctionUI)
    local button = step and buttons[step.id]
    if functions and button and (button == menu or button[1] == skills) then functions:Unfold(false) end
end)

local function isOnMainScreen(step)
    return buttons[step] and XUIManager.Sp():CheckPanelModel(buttons[step][1], UI_MODE.UI_MODE_NOMAL_MAINUI)
end

-- His death closes the window in which he is taught: afterwards he is shown the way there again, if there is one.
local pointsAtWayOut = 4 -- a kind of step
HearEvents({ EEvent.Relive_RoleDead }, function()
    local step = tutorial():GetCurGudieCfg()
    if not step or isOnMainScreen(step.id) then return end
    for id = step.groupID * 100 + 1, step.oper_type ~= pointsAtWayOut and step.id or 0 do
        if isOnMainScreen(id) then
            return tutorial():SetCurGuide(Rows("XCfgGuide"):LuaGetConfig(id))
        end
    end
    tutorial():TriggerByFinishedGuide()
end)

-- --- Lessons ---

local firstWeapon = 3002 -- the quest that brings it
local forge = EUIPanel.eStrengthenWindowUI
local lessons = {
    taken = { [3003] = 3301, [3005] = 3501, [3006] = 3601, [3008] = 3801, [3010] = 4001, [3011] = 4101 },
    done = { [3004] = 3401 },
}
local needs = { [3301] = gift, [3401] = ore } -- lessons about things that he may have parted with

local function has(thing) return XLogicWorld.Sp().MainPlayer:GetItmeCount(thing) > 0 end

-- Begins what belongs to that moment of a quest: "taken" or "done". False when there is nothing, or he has had it.
function Tutorial.Teach(moment, quest)
    -- The last slime leaves one, and he puts it on before he goes back.
    if moment == "done" and quest == firstWeapon and Things.FindWeapon() then return true end
    local step = lessons[moment][quest]
    if not step or tutorial():IsGuideGroupFinish(math.floor(step / 100)) then return false end
    if needs[step] and not has(needs[step]) or Tutorial.LacksMeans(QuestManager.Current()) then return false end
    tutorial():TriggerGuide(step)
    return true
end

-- Those whose end is a deed may have been broken off, and are taught until it is done. False when there is none.
function Tutorial.TeachAgain(quest)
    local first = lessons.taken[quest]
    local isDeed = first == 3501 or first == 3801 or first == 3601 or first == 3301 and has(gift)
    if not isDeed or tutorial():GetCurGudieCfg() or Tutorial.LacksMeans(QuestManager.Current()) then return false end
    tutorial():TriggerGuide(first + 1) -- at its first button, since its beginning counts as had
    return true
end

-- The cheapest step that the forge could do for what he wears costs more than he has, or he wears nothing.
local coins = 56 -- an attribute
function Tutorial.LacksMeans(quest)
    if quest.window ~= forge or not QuestManager.IsTaken() or QuestManager.IsDone() then return false end
    local steps = Rows("XCfgStrengthenConsume")
    for kind = Things.weapon, Things.wearableKinds do
        local piece = Things.Own():GetEquipByType(kind)
        local step = piece and steps:LuaGetConfig(piece.btStrong)
        if step and step.NeedGold <= XLogicWorld.Sp().MainPlayer:DynGet(coins) then return false end
    end
    return not Things.FindWeapon()
end

-- Where a quest is done, at the page that it is about.
local freePoints = 3005
function Tutorial.ShowWindow(quest)
    XPropertyPage.opensAtPoints = quest.id == freePoints
    SendEvent(EEvent.UI_Show, quest.window)
end

-- The lesson about teams turns to their tab; his quests come back with its end.
local teams, isTurned = 41, false -- a group
HearEvents({ EEvent.PlayerGuide_StepStart }, function()
    local step = tutorial():GetCurGudieCfg()
    isTurned = isTurned or step ~= nil and step.groupID == teams
end)
HearEvents({ EEvent.Quest_ForceStop }, function(_, arguments)
    if isTurned and not arguments[0] then
        isTurned = false
        SendEvent(EEvent.FulshTask)
    end
end)

-- Whoever has left his weapon in the bag is asked about it. False when he holds one, or has none.
local function askForWeapon()
    local weapon = Things.FindWeapon()
    if weapon then
        Ask(Text(texts.emptyHands, Things.Name(weapon)), Text(texts.wear), function() ItemFunc.UseItem(weapon, 1) end)
    end
    return weapon ~= nil
end

-- Once for each quest after the one that brings the first.
local askedIn
function Tutorial.AskForWeapon()
    local quest = QuestManager.Current()
    if not quest or quest.id == askedIn or QuestManager.Last() < firstWeapon then return false end
    askedIn = quest.id
    return askForWeapon()
end
HearEvents({ EEvent.LuaDataClean }, function() askedIn = nil end)

HearEvents({ EEvent.UI_OnShow }, function(_, arguments)
    if arguments[1] ~= forge or Things.Own():GetEquipByType(Things.weapon) or askForWeapon() then return end
    LuaStaticTools.Notice(ENotice_Type.ENoitce_Type_CenterTip, Text(texts.noWeapon))
end)

-- Newcomers are shown what to answer.
local lastQuestWithHelp = 3012
function Tutorial.HelpToAnswer()
    -- An announcement closes his talk, and lets him come back to it.
    local isAnnounced = XUIManager.Sp():IsShow(EUIPanel.eFunctionOpenUI)
    if QuestManager.Last() < lastQuestWithHelp and not isAnnounced then tutorial():TriggerGuide(3101) end
end

-- The very first one, with a word in the chat.
local chatLine, isGreeted = 128, false
HearEvents({ EEvent.Main_Player_Inited, EEvent.NpcQuestStateChange }, function()
    local own = XLogicWorld.Sp().MainPlayer
    if not own or not QuestManager.IsKnown() or QuestManager.Last() > 0 or QuestManager.IsTaken() then return end
    if not isGreeted then
        XChatManager.Sp():AddSystemMessage(chatLine, Text(texts.welcome, (own.Name:gsub("%[", "[[]"))))
    end
    isGreeted = true
    tutorial():TriggerGuide(101)
end)
HearEvents({ EEvent.LuaDataClean }, function() isGreeted = false end)

-- His first blow.
local hasStruck = false
HearEvents({ EEvent.Battle_AutoFight }, function(_, arguments)
    local quest = QuestManager.Current()
    if not arguments[0] or hasStruck or not quest or quest.id ~= 3002 or QuestManager.Count() > 0 then return end
    hasStruck = true
    tutorial():TriggerGuide(3201)
end)
HearEvents({ EEvent.LuaDataClean }, function() hasStruck = false end)

-- --- What is open ---

-- Opens a window for whoever may use it; others are told when it opens.
function Tutorial.Open(window)
    if tutorial():IsBtnOpen(window) then SendEvent(EEvent.UI_Show, window) else tutorial():ShowUnOpenTips(window) end
end

-- A button that isn't open yet is faint.
function Tutorial.Mark(button, window)
    button:Find("Icon"):GetComponent("Sprite").alpha = tutorial():IsBtnOpen(window) and 1 or 0.35
end

-- --- What has opened ---

SystemManager = {}
function SystemManager.IsLuaOpenPanelFunction(window) return tutorial():IsBtnOpen(window) end

-- By the number of a function's window: the text of its name, and its picture.
local functions = {
    [EUIPanel.eStrengthenWindowUI] = { texts.forge, "strengthen" },
    [EUIPanel.eGuildUI] = { texts.guild, "Title_Guild" },
    [EUIPanel.eShopSystemUI] = { texts.mall, "title_shangc" },
    [EUIPanel.eTreasureUI] = { texts.treasure, "title_mjxb" },
    [EUIPanel.eRolePropBag] = { texts.bag, "bag" },
    [EUIPanel.eRolePropBagShop] = { texts.shop, "coin" },
    [EUIPanel.eRolePropTouxian] = { texts.ranks, "crown" },
    [EUIPanel.eRolePropFasion] = { texts.wardrobe, "helmet" },
    [EUIPanel.eRolePropAttAdd] = { texts.points, "star" },
    [EUIPanel.eWashRefinPage] = { texts.wash, "gem" },
    [EUIPanel.eSuitPage] = { texts.suits, "shield" },
    [EUIPanel.eJinlianPage] = { texts.refining, "spark" },
}

local opened
HearEvents({ EEvent.ShowNewFunction }, function(_, arguments)
    opened = functions[arguments[0]]
    SendEvent(EEvent.UI_Show, EUIPanel.eFunctionOpenUI)
end)
UIManager.pages[EUIPanel.eFunctionOpenUI] = function(view)
    if not opened then return end
    local function part(path, kind) return view.object:Find("RootWin/" .. path):GetComponent(kind) end
    part("title", "Label").text = Text(texts.opened, Text(opened[1]))
    part("hint", "Label").text = Text(texts.goOn)
    part("Panel/icon", "Sprite").picture = opened[2]
end

-- The buttons to which the tutorial points, by its steps, and what begins a lesson that belongs to a quest. Windows of the
-- client tell their own buttons (the table GuideButton).
Tutorial = {}

local function send(event, ...) XEventManager.Sp():SendEvent(event, { ... }) end
local function on(events, handler) XEventManager.Sp():AddHandler(handler, events) end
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

-- A window and a path in it, which may be found out. The third one says whether it can be tapped already.
local answer, bag, menu = { 5250, "Buttons/XNpcBtnItem3" }, { 5177, "bag/bag" }, { 5245, "Menu" }
local function entry(window) return { 5245, "List/Buttons/" .. window } end
local buttons = {
    [102] = { 5240, "Quest" },
    [3101] = answer,
    [3201] = { 5095, "skill/commonattack" },
    [3302] = bag,
    [3303] = { 5102, bagCell(41006) },
    [3304] = { 5451, "Buttons/Main" },
    [3402] = bag,
    [3502] = menu, [3503] = entry(5102),
    [3602] = menu, [3603] = entry(5028),
    [3702] = { 5095, "autofight" },
}

local function find(window, path)
    local view = XUIManager.Sp():IsShow(window) and LuaStaticTools.GetUILogic(window)
    path = type(path) == "function" and path() or path
    return view and path and view.transform:Find(path)
end

-- It looks for the button of its step, again and again.
on({ EEvent.PlayerGuide_StepStart }, function(_, arguments)
    local step, button = tutorial():GetCurGudieCfg(), buttons[arguments[0]]
    local object = step and button and find(button[1], button[2])
    if object then LuaStaticTools.AddGuide(object, nil, step.groupID, step.groupInnderID) end
end)

-- --- Lessons ---

local lessons = { taken = { [3003] = 3301, [3005] = 3501, [3006] = 3601, [3007] = 3701 }, done = { [3004] = 3401 } }

-- Begins what belongs to that moment of a quest: "taken" or "done". False when there is nothing, or he has had it.
function Tutorial.Teach(moment, quest)
    local step = lessons[moment][quest]
    if not step or tutorial():IsGuideGroupFinish(math.floor(step / 100)) then return false end
    tutorial():TriggerGuide(step)
    return true
end

-- Newcomers are shown what to answer.
local lastQuestWithHelp = 3012
function Tutorial.HelpToAnswer()
    if QuestManager.Last() < lastQuestWithHelp then tutorial():TriggerGuide(3101) end
end

-- The very first one waits until no story plays.
local function begin()
    if QuestManager.Last() == 0 and not QuestManager.IsTaken() then tutorial():TriggerGuide(101) end
end
on({ EEvent.StoryEnd }, begin)
on({ EEvent.Main_Player_Inited, EEvent.NpcQuestStateChange }, begin)

-- His first blow.
on({ EEvent.Battle_AutoFight }, function(_, arguments)
    local quest = QuestManager.Current()
    if arguments[0] and quest and quest.id == 3002 and QuestManager.Count() == 0 then tutorial():TriggerGuide(3201) end
end)

UIManager.Window("Goods", 62060, EUIAnchor.eWindows)

local potions = { 40001, 40002, 40003, 40004, 10030 }

function Goods:Init()
    local function at(path) return self.transform:Find(path) end
    local function onClick(path, act) at(path):GetComponent("Button").onClick:Add(act) end
    onClick("Close", function() XEventManager.Sp():SendEvent(EEvent.UI_Hide, { 62060 }) end)

    local slot, box = at "Choice/Slot", at "Choice/tipBox"
    onClick("Choice/Choose", function()
        box.active = true
        box:GetComponent("ChooseItemUI"):ReSetItemType(potions, slot)
    end)

    self:Goals(at)
    self.rewards = RewardItemList()
    self.rewards:OnCreate(at "Rewards/List/item")
    self.rewards:ReSetRewardItemList({ 40001, 10078, 20111, 41007 }, { 20, 5 })

    self.goods = {}
    for i, item in ipairs { 40001, 40003, 10030, 41001 } do
        local icon = at("Shop/Slots/" .. i):AddComponent("XActionIcon")
        icon:BindParts()
        self.goods[i] = XShopActionIcon()
        self.goods[i]:SetLogicDataAndIcon(icon, ActionIcon_Type.ActionIcon_Shop, 200 + i, item, 1)
    end

    local plums = XAtuoBuyFruit.Sp()
    plums:OnBagInit()
    onClick("Plums/Buy", function() plums:AutoBuy() end)
    onClick("Plums/Eat", function() plums:AutoUseFruit() end)
end

-- They begin, go on and end.
function Goods:Goals(at)
    local rows = XDBConfigManager.Sp():GetConfigManager("XCfgAchieve")
    for i, state in ipairs {
        { goal = 401, claimsLeft = -1, eventCount = 1 },
        { goal = 502, claimsLeft = 3, isFinished = true, eventCount = 2 },
        { goal = 503, claimsLeft = 0, isFinished = true, isRewardTaken = true, eventCount = 3 },
    } do
        local object = at("Goals/Rows/" .. i)
        local row, shown = object:GetComponent("XRowAwardItem"), GoalState()
        row:InitData(object)
        row:UpdateData(rows:LuaGetConfig(state.goal), at "Goals/Slot")
        for name, value in pairs(state) do
            if name ~= "goal" then shown[name] = value end
        end
        row:ShowState(shown)
    end
end

function Goods:Update()
    local count = XLogicWorld.Sp().MainPlayer.ItemManager:GetItemCountByDataID(10030)
    self.transform:Find("Plums/Answer"):GetComponent("Label").text = count .. " in the bag"
end

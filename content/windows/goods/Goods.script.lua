UIManager.Window("Goods", 62060, EUIAnchor.eWindows)

local potions = { 40001, 40002, 40003, 40004, 10030 }

function Goods:Init()
    self:OnClick("Close", function() SendEvent(EEvent.UI_Hide, Goods.number) end)

    local slot, box = self:Find("Choice/Slot"), self:Find("Choice/tipBox")
    self:OnClick("Choice/Choose", function()
        box.active = true
        box:GetComponent("ChooseItemUI"):ReSetItemType(potions, slot)
    end)

    self:Goals()
    self.rewards = RewardItemList()
    self.rewards:OnCreate(self:Find("Rewards/List/item"))
    self.rewards:ReSetRewardItemList({ 40001, 10078, 20111, 41007 }, { 20, 5 })

    self.goods = {}
    for i, item in ipairs { 40001, 40003, 10030, 41001 } do
        local icon = self:Find("Shop/Slots/" .. i):AddComponent("XActionIcon")
        icon:BindParts()
        self.goods[i] = XShopActionIcon()
        self.goods[i]:SetLogicDataAndIcon(icon, ActionIcon_Type.ActionIcon_Shop, 200 + i, item, 1)
    end

    local plums = XAtuoBuyFruit.Sp()
    plums:OnBagInit()
    self:OnClick("Plums/Buy", function() plums:AutoBuy() end)
    self:OnClick("Plums/Eat", function() plums:AutoUseFruit() end)
end

-- They begin, go on and end.
function Goods:Goals()
    local rows = Rows("XCfgAchieve")
    for i, state in ipairs {
        { goal = 401, claimsLeft = -1, eventCount = 1 },
        { goal = 502, claimsLeft = 3, isFinished = true, eventCount = 2 },
        { goal = 503, claimsLeft = 0, isFinished = true, isRewardTaken = true, eventCount = 3 },
    } do
        local object = self:Find("Goals/Rows/" .. i)
        local row, shown = object:GetComponent("XRowAwardItem"), GoalState()
        row:InitData(object)
        row:UpdateData(rows:LuaGetConfig(state.goal), self:Find("Goals/Slot"))
        for name, value in pairs(state) do
            if name ~= "goal" then shown[name] = value end
        end
        row:ShowState(shown)
    end
end

function Goods:Update()
    local count = XLogicWorld.Sp().MainPlayer.ItemManager:GetItemCountByDataID(10030)
    self:Write("Plums/Answer", count .. " in the bag")
end

UIManager.Window("Looks", 61103, EUIAnchor.eCenter, UI_MODE.UI_MODE_DYNAMIC)

local texts = { title = 611030 }
local pages = { "Things", "People" }
local lit, dim = Color(1, 1, 1, 1), Color(0.65, 0.57, 0.41, 1)

function Looks:Choose(chosen)
    for i, name in ipairs(pages) do
        self.column:Find("btn" .. i):GetComponent("Sprite").picture = i == chosen and "row_on" or "row"
        self.column:Find("label" .. i):GetComponent("Label").color = i == chosen and lit or dim
        local page = self:Find(name)
        if page then page.active = i == chosen end
    end
    self.chosen = chosen
    if chosen == 2 and not self:Find("People") and not self.isFetching then
        self.isFetching = true
        local function show() self:Choose(self.chosen) end
        XUIManager.Sp():GetUiPrefab(Looks.number, self.transform, "People", show, false)
    end
end

function Looks:Init()
    self:Write("TopCommonGold/title", Text(texts.title))
    self.column = self:Find("left-scroll/grid")
    for i in ipairs(pages) do
        self:OnClick(self.column:Find("btn" .. i), function() self:Choose(i) end)
    end
    self:OnClick("TopCommonGold/ExitBtn", function() SendEvent(EEvent.UI_Destory, Looks.number) end)
end

UIManager.Window("Skills", 61720, EUIAnchor.eCenter, UI_MODE.UI_MODE_DYNAMIC)

local texts = { title = 618001, level = 618002, fromLevel = 618003, needs = 618004, lift = 618005, mastered = 6023 }
local rows, icons = 7, 1001
local learned, passive = 1, 0 -- classes of skills; the others aren't raised here
local ownLevel, coins = 1, 23 -- conditions of the tables
local changes = { EEvent.Skill_Level, EEvent.Skill_Open, EEvent.Reset_Skill, EEvent.Main_PropLevel }

local function levelOf(skill, level) return Rows("SkillLevel"):LuaGetConfig(skill.SkillID, level) end

function Skills:ShowIcon(path, skill)
    XUIDynamicAtlas.Sp():SetSprite(self:Find(path):GetComponent("Sprite"), icons, skill.IconID)
end

local function collect()
    local list, manager = {}, SkillManager.Sp()
    local place, skill = 1, manager:GetSkill(1)
    while skill do
        local class = skill.SkillDef.SkillClass
        if #list < rows and (class == learned or class == passive) then list[#list + 1] = skill end
        place = place + 1
        skill = manager:GetSkill(place)
    end
    return list
end

-- Whether he has what it takes for one of them.
function Skills.CanRaise()
    for _, skill in ipairs(collect()) do
        if SkillManager.Sp():CanUpGradeSkill(skill, false) then return true end
    end
    return false
end

local function stateOf(skill)
    if not skill.IsActive then return Text(texts.fromLevel, skill.SkillDef.ActiveLevel) end
    return Text(texts.level, skill.Level, skill.SkillDef.LevelLimit)
end

function Skills:Draw()
    self.skills = collect()
    for i = 1, rows do
        local row, skill = self:Find("Rows/Row" .. i), self.skills[i]
        row.active = skill ~= nil
        if skill then
            local path = "Rows/Row" .. i .. "/"
            row:GetComponent("Sprite").picture = i == self.chosen and "row_on" or "row"
            row:Find("Lock").active = not skill.IsActive
            self:ShowIcon(path .. "Icon", skill)
            self:Write(path .. "Name", skill.SkillDef.Name)
            self:Write(path .. "State", stateOf(skill))
        end
    end
    if self.skills[self.chosen] then self:DrawChosen(self.skills[self.chosen]) end
end

function Skills:DrawChosen(skill)
    local now, next = levelOf(skill, skill.Level), levelOf(skill, skill.Level + 1)
    local isMastered = skill.Level >= skill.SkillDef.LevelLimit or not next
    self:ShowIcon("Detail/Icon", skill)
    self:Write("Detail/Name", skill.SkillDef.Name)
    self:Write("Detail/State", stateOf(skill))
    self:Write("Detail/Effect", now.TextEffect)
    self:Write("Detail/Cost", now.TextArea .. "\n" .. now.TextCost)
    local need, isOldEnough = "", true
    if skill.IsActive and not isMastered then
        local price = 0
        for i = 0, #next.UpdateCondId - 1 do
            local condition, value = next.UpdateCondId[i], next.UpdateCondValue[i]
            if condition == coins then price = value end
            if condition == ownLevel then isOldEnough = XLogicWorld.Sp().MainPlayer.Level >= value end
        end
        local age = isOldEnough and next.TextLearn or "[F08A72]" .. next.TextLearn .. "[-]"
        need = Text(texts.needs, now.TextUpgrade, age, UITools.GetCoinString(price))
    elseif isMastered then
        need = Text(texts.mastered)
    end
    self:Write("Detail/Need", need)
    self:Find("Raise").active = skill.IsActive and not isMastered
    self:Enable("Raise", isOldEnough)
end

function Skills:Raise()
    local skill = self.skills[self.chosen]
    if not skill or not SkillManager.Sp():CanUpGradeSkill(skill, true) then return end
    Request("CSkillUpGradeSkill", { skillID = skill.SkillID })
end

function Skills:Init()
    self.chosen = 1
    self:Write("title", Text(texts.title))
    self:Write("Raise/Label", Text(texts.lift))
    for i = 1, rows do
        self:OnClick("Rows/Row" .. i, function()
            self.chosen = i
            self:Draw()
        end)
    end
    self:OnClick("Raise", function() self:Raise() end)
    self:OnClick("close-btn", function() SendEvent(EEvent.UI_Destory, Skills.number) end)
    self:Hear(changes, function() self:Draw() end)
end

function Skills:Show() self:Draw() end

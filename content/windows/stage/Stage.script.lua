UIManager.Window("Stage", 61120, EUIAnchor.eWindows)

-- What can be chosen: numbers with their names. 0 is nothing.
local nothing = { 0, "None" }
local choices = {
    Body = {
        { 61001, "Warrior" }, { 61002, "Mage" }, { 61003, "Archer" }, { 611, "Festival, warrior" }, { 612, "Festival, mage" },
        { 613, "Festival, archer" }, { 621, "Harvest, warrior" }, { 622, "Harvest, mage" }, { 623, "Harvest, archer" },
        { 301, "Elder" }, { 405, "Bandit" }, nothing,
    },
    Weapon = { { 61011, "Sword" }, { 61012, "Staff" }, { 61013, "Bow" }, { 61031, "Sword 3" }, { 631, "Festival blade" }, nothing },
    Light = { nothing, { 24201, "24201" }, { 24202, "24202" }, { 24203, "24203" } },
    Wings = { nothing, { 640, "Feathers" }, { 641, "Silver" }, { 642, "Dawn" } },
    Mount = {
        nothing, { 1, "Thunderhoof" }, { 2, "Emberwing" }, { 3, "Moss Tortoise" }, { 1001, "Brown Horse" },
        { 1003, "Festival Boar" },
    },
    Clip = {
        { "Idle", "Idle" }, { "Run", "Run" }, { "Attack1", "Attack" }, { "Skill1", "Skill" }, { "Hit", "Hit" },
        { "Sit", "Sit" }, { "Death", "Fall" },
    },
}

-- Every event with something that it takes, as one writes it into the line.
local events = {
    "evtName Corwen 12", "evtNickName Miller", "evtShowName false", "evtShowName true", "evtHp 40", "evtMaxHp 100",
    "evtShowBlood true", "evtFlyMonString ouch", "evtHudVisible true", "evtPosition 65,0,66", "evtDirection 0,90,0",
    "evtScale 1.5", "evtScale 1", "evtVisible false", "evtVisible true", "evtMatColor red", "evtMatColor white",
    "evtFadeOut", "evtAnimation Attack2 1 false", "evtStopevtAnimation", "evtModelID 61002", "evtWeaponID 61021",
    "evtSecondWeaponID 61051", "evtWeaponEffect 24201", "evtWingpeidai 641 true", "evtDazzleLightpeidai 24202 true",
    "evtDazzleLightpeidai 0 false", "evtDizuo 0", "evtMountIndex 1 1", "evtMountIndex 0 1", "evtShadow false",
    "evtShadow true", "evtSelect 0 22516 true", "evtSelect 0 22516 false", "evtFowardEffect true 0,90,0",
    "evtFowardPosEffect true 70,0,70", "evtRangeIndicator true 61001 red 3", "evtDigState true", "evtDigState false",
    "evtDigFlames true", "evtDigFlames false", "evtPkEffect 24101 1 true", "evtUpdateLevel 13", "evtQuestEffect",
    "effect 24101", "fly 24114 6,1,0", "jump 10066 2,0,2", "sound 20010", "music 104", "music 0",
    "evtCircleUp", "evtNpcVoice 20011", "evtLuaFunction Glow 24203", "evtHideMagicObject", "evtDestroy",
}
local colors = { red = Color(1, 0.3, 0.2, 1), white = Color(1, 1, 1, 1) }

-- "65,0,66" is a place or a turn; a word that is no clip, colour or number stays a text.
local function read(word)
    local x, y, z = word:match("^(%-?[%d.]+),(%-?[%d.]+),(%-?[%d.]+)$")
    if x then return Vector3(tonumber(x), tonumber(y), tonumber(z)) end
    if word == "true" or word == "false" then return word == "true" end
    return tonumber(word) or colors[word] or EAnimName[word] or word
end

-- What else can be written there: effects where the figure stands, on their way from there, and sounds.
local function effect(avatar, number)
    local shown = X3dEffect(number, true, 10)
    shown.Position = avatar:GetSkeleton(ESkeleton.eMainObject).worldPosition
    return shown, shown.Position
end
local orders = {
    effect = effect,
    fly = function(avatar, number, way)
        local shown, from = effect(avatar, number)
        shown:FlyFromTo(from + Vector3(0, 1, 0), from + way, 6, 0.1, 0.3)
    end,
    jump = function(avatar, number, way)
        local shown, from = effect(avatar, number)
        shown:Parabola(0, from, from + way, function() end)
    end,
    sound = function(_, number) XAudioManager.Sp():PlayAudio(number) end,
    music = function(_, number) XAudioManager.Sp():PlayMusic(number) end,
}

function Stage:Post(line)
    local name, rest = line:match("^%s*(%S+)%s*(.*)$")
    local event, order = name and EAvatarEvent[name], orders[name]
    if not event and not order then return print("there is no event " .. tostring(name)) end
    local arguments = {}
    for word in rest:gmatch("%S+") do arguments[#arguments + 1] = read(word) end
    if order then return order(self.avatar, unpack(arguments)) end
    self.avatar:HandleEvent(event, arguments)
end

-- How a choice is put on.
local put = {
    Body = function(avatar, body) avatar:HandleEvent(EAvatarEvent.evtModelID, { body }) end,
    Weapon = function(avatar, weapon) avatar:HandleEvent(EAvatarEvent.evtWeaponID, { weapon }) end,
    Light = function(avatar, light) avatar:HandleEvent(EAvatarEvent.evtDazzleLightpeidai, { light, light > 0 }) end,
    Wings = function(avatar, wings) avatar:HandleEvent(EAvatarEvent.evtWingpeidai, { wings, wings > 0 }) end,
    Mount = function(avatar, mount) avatar:HandleEvent(EAvatarEvent.evtMountIndex, { mount, 1 }) end,
    Clip = function(avatar, clip) avatar:HandleEvent(EAvatarEvent.evtAnimation, { EAnimName[clip], 1, false }) end,
}

function Stage:Choose(kind, step)
    local list = choices[kind]
    local chosen = ((self.chosen[kind] or 1) - 1 + step) % #list + 1
    self.chosen[kind] = chosen
    self:Write("Dress/" .. kind .. "/Value", list[chosen][2])
    put[kind](self.avatar, list[chosen][1])
end

local function numbers(list)
    local found = {}
    for _, entry in ipairs(list) do
        if entry[1] ~= 0 then found[#found + 1] = entry[1] end
    end
    return found
end

function Stage:Crowd()
    self.crowded = not self.crowded
    self.cast:Crowd(self.crowded and 200 or 0, numbers(choices.Body), numbers(choices.Weapon), numbers(choices.Wings))
end

function Stage:House()
    self.housed = not self.housed
    self.cast:Build(self.housed and 61020 or 0)
    self.avatar.XRayType = self.housed and EXRayMatType.EXRayMatType_MainPlayer or EXRayMatType.EXRayMatType_None
    self.avatar.WeaponXRayType = self.housed and EXRayMatType.EXRayMatType_MainPlayerWeapon or EXRayMatType.EXRayMatType_None
end

function Stage:Monster()
    if self.monster then self.cast:Leave(self.monster) end
    self.monster = self.cast:Enter(EBehaviourType.e_BehaviourType_Monster, "Grey Wolf", 2.5, 0.5)
    self.monster:HandleEvent(EAvatarEvent.evtModelID, { 404 })
end

function Stage:Fall()
    if not self.monster then return end
    self.monster:HandleEvent(EAvatarEvent.evtAnimation, { EAnimName.Death, 1, false })
    self.monster:OnDead(EDeadEffect.EDeadEffect_Sink)
    self.cast:Leave(self.monster)
    self.monster = nil
end

function Stage:ListEvents()
    local row, grid, line = self:Find("Row"), self.transform:FindBelow("Grid"), self:Find("Line"):GetComponent("TextInput")
    for _, event in ipairs(events) do
        local entry = XUtil.Instantiate(row, grid)
        entry.active = true
        entry.name = event
        entry:Find("Name"):GetComponent("Label").text = event:match("%S+")
        entry:Find("With"):GetComponent("Label").text = event:match("%s(.*)") or ""
        self:OnClick(entry, function()
            line.text = event
            self:Post(event)
        end)
    end
    grid:GetComponent("Grid"):Reposition()
    self:OnClick("Post", function() self:Post(line.text) end)
end

function Stage:Init()
    self.cast = self.transform:GetComponent("StageCast")
    self.chosen = {}
    for kind in pairs(choices) do
        self:OnClick("Dress/" .. kind .. "/Back1", function() self:Choose(kind, -1) end)
        self:OnClick("Dress/" .. kind .. "/Next", function() self:Choose(kind, 1) end)
    end
    for _, name in ipairs { "Crowd", "House", "Monster", "Fall" } do
        self:OnClick(name, function() self[name](self) end)
    end
    self:OnClick("Close", function() SendEvent(EEvent.UI_Destory, Stage.number) end)
    self:ListEvents()
end

function Stage:Show()
    XObjectManager.Sp():SetAllObjectActive(false) -- the player and all others make room
    self.avatar = self.cast:Enter(EBehaviourType.e_BehaviourType_MainPlayer, "Corwen", 0, 0)
    for _, kind in ipairs { "Weapon", "Light", "Wings", "Mount", "Clip", "Body" } do self:Choose(kind, 0) end
end

function Stage:Hide() XObjectManager.Sp():SetAllObjectActive(true) end

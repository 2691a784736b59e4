UIManager.Window("Widgets", 61102, EUIAnchor.eWindows)

local function label(object, path) return object:Find(path):GetComponent("Label") end

-- As all tabs of the sample game.
local function light(tab)
    tab:SetSpriteName("row_on", "row")
    tab:SetLabelColor(Color(1, 1, 1, 1), Color(0.78, 0.71, 0.59, 1))
end

function Widgets:Open(page)
    for i, tab in ipairs(self.tabs) do
        tab:SetSelect(i == page)
        self:Find("Page" .. i).active = i == page
    end
    -- Behind the last page stands its clearing. The ground still takes the finger there.
    self:Find("Ground"):GetComponent("Sprite").alpha = page == 6 and 0.004 or 1
end

-- The others go meanwhile: some stand in front, and the last page shows what is behind them all.
function Widgets:Show()
    local manager, numbers = XUIManager.Sp(), XUIManager.Sp():Panels()
    for i = 0, #numbers - 1 do
        local number = numbers[i]
        if number ~= Widgets.number and manager:IsShow(number) then
            table.insert(self.hidden, number)
            SendEvent(EEvent.UI_Hide, number)
        end
    end
end

function Widgets:Hide()
    for _, number in ipairs(self.hidden) do SendEvent(EEvent.UI_Show, number) end
    self.hidden = {}
end

function Widgets:Init()
    XUIEventLister.Get(self:Find("Close"), self).onClick = function()
        SendEvent(EEvent.UI_Hide, Widgets.number)
    end
    self.tabs, self.hidden = {}, {}
    for i = 1, self:Find("Tabs").childCount do
        local object = self:Find("Tabs/" .. i)
        local tab = LeftPageItem(object, i - 1, label(object, "label/Label").text)
        light(tab)
        tab:SetLabelFont(24, 24)
        self:OnClick(object, function() self:Open(i) end)
        self.tabs[i] = tab
    end
    self:Choices(self:Find("Page1"))
    self:Lists(self:Find("Page2"))
    self:Frames(self:Find("Page3/Frames"))
    self:Motion(self:Find("Page4"))
    self:Scripts(self:Find("Page5"))
    self:Boards(self:Find("Page6"))
    self:Open(1)
end

function Widgets:Choices(page)
    local function tell(card, words) label(page, card .. "/Answer").text = words end

    local radio = page:Find("Radio/Options"):GetComponent("UIRadioButton")
    radio.onRadioChanged = function(index) tell("Radio", "Chosen: " .. label(radio.object, index + 1 .. "/Text").text) end
    local boxes = {}
    local function tellWeather()
        for _, box in ipairs(boxes) do
            if box.isChecked then return tell("Checks", label(box.object, "Text").text) end
        end
        tell("Checks", "The sky is clear")
    end
    for i = 1, 3 do
        boxes[i] = page:Find("Checks/Options/" .. i):GetComponent("UICheckBoxColor")
        boxes[i].onStateChange = tellWeather
    end
    local pictures = page:Find("Pictures/Options"):GetComponent("UISpriteGroup")
    pictures.mModify = function(index) tell("Pictures", "To the " .. label(pictures.object, index + 1 .. "/Text").text) end

    local charge, hold = 0, page:Find("Held/Hold"):GetComponent("RepeatButton")
    hold.onPressing = function()
        charge = charge + 1
        label(page, "Held/Charge").text = tostring(charge)
    end
    page:Find("Held/Slider"):GetComponent("UISliderHelp"):RegesterSliderChange(function(value)
        tell("Held", math.floor(value * 100 + 0.5) .. " of 100")
    end)
    page:Find("Setting/Slot"):GetComponent("Slider").onChange:Add(function(_, value)
        tell("Setting", math.floor(value * 100 + 0.5) .. " of 100")
    end)
end

local first = { "Ael", "Bri", "Cor", "Da", "El", "Fen", "Gar", "Hal", "Is", "Jor" }
local last = { "wen", "dan", "mira", "thor", "ra", "lin", "gast", "vel", "na", "rik" }

function Widgets:Lists(page)
    local list = page:Find("Players/Entries/View/List"):GetComponent("UIRecycleListExtend")
    list.onInitializeItem = function(row, _, entry)
        label(row, "Rank").text = tostring(entry + 1)
        label(row, "Name").text = first[entry % 10 + 1] .. last[math.floor(entry / 7) % 10 + 1]
        label(row, "Power").text = tostring(99840 - entry * 93)
    end
    local arrows = { [0] = page:Find("Players/Entries/Before"), page:Find("Players/Entries/After") }
    list.onScrollUpdateVisible = function(place, isShown) arrows[place].active = isShown end

    local counts = { 1000, 3, 1 }
    local tabs = {}
    local function show(chosen)
        for i, tab in ipairs(tabs) do tab:SetSelect(i == chosen) end
        list.maxIndex = counts[chosen] - 1
        list:ReStart()
    end
    for i, count in ipairs(counts) do
        local object = page:Find("Players/Count" .. i)
        tabs[i] = TopPageItem(object, i - 1, label(object, "label/Label").text, Vector2(136, 56), Vector2(136, 56))
        light(tabs[i])
        self:OnClick(object, function() show(i) end)
    end
    show(1)

    local items = page:Find("Items/Table"):GetComponent("GridTool")
    items:CreateAll(6)
    self:OnClick(page:Find("Items/All"), function() items:CreateAll(6) end)
    self:OnClick(page:Find("Items/Each"), function()
        items:CreateAll(0)
        items:CreateAsyn(0, 2, 6)
    end)

    local bar, run = page:Find("Numbers/Bar"):GetComponent("ProgressBar"), page:Find("Numbers/Run"):GetComponent("TweenProgress")
    run:init(bar, nil)
    self:OnClick(page:Find("Numbers/Gain"), function() run:setDataAndPlay(bar.value, bar.value + 1.5) end)
    local number = page:Find("Numbers/Number"):GetComponent("MeshText")
    self:OnClick(page:Find("Numbers/Count"), function() number.Text = tostring(math.random(99999)) end)
end

function Widgets:Frames(page)
    for i = 1, 3 do
        local frame = page:Find("Frame" .. i):GetComponent("XDefaultFrame")
        self:OnClick(frame.ButtonExit, function() frame:Hide() end)
        local tab = page:Find("Frame" .. i .. "/Tab")
        self:OnClick(tab, function() tab:GetComponent("XTabFrame").TgtFrame:Top() end)
    end
    self:OnClick(page:Find("Open"), function()
        for i = 1, 3 do page:Find("Frame" .. i):GetComponent("XDefaultFrame"):Show() end
    end)
    self:OnClick(page:Find("Front"), function() XDefaultFrame.CloseTopFrame() end)
end

local news = { "You gain 25 experience", "The bag is full", "Ael found a ring" }
local sayings = { "Nobody saw us.", "The ferry leaves at dusk, and it waits for nobody.", "Ael found a ring.", "Come, the lantern still burns." }

function Widgets:Update()
    if self.stick.IsHolding then self.tellAxis() end
end

function Widgets:Motion(page)
    local stick = page:Find("Stick/Stick"):GetComponent("UIJoystick")
    local key
    function self.tellAxis()
        local axis = stick.JoystickAxis
        label(page, "Stick/Axis").text = string.format("%d right, %d up", axis.x * 100, axis.y * 100)
        label(page, "Stick/Angle").text = string.format("%.0f degrees", stick:Axis2Angle(true))
    end
    self.stick = stick
    self.tellAxis()
    self:OnClick(page:Find("Stick/Lock"), function()
        if key then stick:ActivizeJosystick(key) end
        key = not key and stick:ForbidJosystick() or nil
        label(page, "Stick/Lock/Text").text = key and "Unlock it" or "Lock it"
    end)

    local said, lines = 0, {}
    for i = 1, 3 do lines[i] = page:Find("Messages/Line" .. i):GetComponent("TweenLabel") end
    self:OnClick(page:Find("Messages/Say"), function()
        said = said + 1
        local free
        for _, line in ipairs(lines) do
            line:Tween()
            if line:CanUse() then free = line end
        end
        free.Label.text = news[said % #news + 1]
        free:ResetData()
        free:TweenPos()
    end)

    local blink = page:Find("Blink/Heart"):GetComponent("TweenColorEx")
    self:OnClick(page:Find("Blink/Blink"), function() blink:Restart() end)

    local rows, written = page:Find("Chat/View/Content/Rows"), 0
    self:OnClick(page:Find("Chat/Write"), function()
        written = written + 1
        local row = XUtil.Instantiate(page:Find("Chat/Row"), rows)
        local text = label(row, "Text")
        text.text = sayings[written % #sayings + 1]
        row:Find("back"):GetComponent("Sprite").height = text.height + 20
        row.active = true
        rows:GetComponent("ChatGrid").repositionNow = true
    end)
end

function Widgets:Scripts(page)
    local tools = LuaStaticTools
    local function onClick(path, act) self:OnClick(page:Find(path), act) end
    local function say(card, words) return function() label(page, card .. "/Answer").text = words end end

    onClick("Questions/One", function() tools.SendEventForLua(0, "The ferry leaves at dusk.", say("Questions", "You know it now")) end)
    onClick("Questions/Two", function()
        tools.SendEventForLuaMessageBox(0, "Leave the dungeon?", say("Questions", "You leave"), say("Questions", "You stay"))
    end)

    local bar = page:Find("Bars/Bar"):GetComponent("ProgressBar")
    bar.onChange:Add(function(_, value) say("Bars", math.floor(value * 100 + 0.5) .. " of 100")() end)
    onClick("Bars/Run", function() tools.PlaySlider(bar, 0.6, 0.8, 2, 24) end)
    onClick("Bars/Empty", function() tools.PlaySlider(bar, 0, 0, 0, 1) end)

    local turn = 0
    onClick("Turns/Turn", function()
        turn = turn + math.rad(90)
        tools.BeginTweenRotation(page:Find("Turns/Sword"), 0.3, Quaternion(0, 0, -math.sin(turn / 2), math.cos(turn / 2)))
    end)

    local number = 1
    for name, change in pairs {
        Left = function() return tools.LuaLShift(number, 1) end,
        Right = function() return tools.LuaRShift(number, 1) end,
        Invert = function() return tools.LuaFan(number) end,
    } do
        onClick("Bits/" .. name, function()
            number = change()
            label(page, "Bits/Number").text = string.format("%d", number)
        end)
    end

    local size = 1
    local function scale(new)
        tools.ParticleScaler(page:Find("Effects/Fountain"), new, size)
        size = new
    end
    onClick("Effects/Grow", function() scale(size == 0 and 1 or size < 2 and size * 1.25 or 1) end)
    onClick("Effects/Vanish", function() scale(0) end)

    page:Find("Gifts/Open"):GetComponent("Toggle").onChange:Add(function(_, isOpen) AppLoader.m_useSdk = isOpen end)
    onClick("Gifts/Order", function() tools.PayBuyGift(1) end)
end

function Widgets:Boards(page)
    local clearing = page:Find("Clearing")
    local things = clearing:GetComponent("UIRefItemRoot").m_refItemObjArr
    local figure = XUtil.Instantiate(things[0], clearing:Find("Way/Figure"))
    figure:GetComponent("Animation"):Play("walk")
    for i = 0, 15 do
        local thing = XUtil.Instantiate(things[i % 4 + 1], clearing)
        local angle, far = math.rad(i * 22.5), 10 + i % 3 * 2
        thing.position = Vector3(math.sin(angle) * far, 0, math.cos(angle) * far)
    end
    clearing:SetLayerOfAll(0) -- that of the world: a window's parts stand on that of widgets

    local eye, button = clearing:Find("Eye"), page:Find("Boards/Rest")
    local turns = eye:GetComponent("RotationTween")
    local function stand()
        turns.enabled = false
        label(button, "Text").text = "Turn around"
    end
    TouchListener.Of(self:Find("Ground")).onDrag:Add(function(_, way)
        stand()
        eye.rotation = Vector3(0, eye.rotation.y - way.x * 0.1, 0)
    end)
    self:OnClick(button, function()
        if turns.enabled then return stand() end
        turns.from, turns.to = eye.rotation, Vector3(0, eye.rotation.y + 360, 0)
        turns:Restart()
        label(button, "Text").text = "Stand still"
    end)
end

UIManager.Window("Pictures", 62100, EUIAnchor.eWindows)

local warrior, sword, glow = 61001, 61021, 24203
local weaponPlace = { 0, 0, 0, 0, -0.3, -1.2, 4, 40 } -- as XModelShower reads it
local grades = { 46, 190, 191, 0 } -- effects on things of a high one
local figures = { 61002, 301, 405, 61003 }

local function camera() return LogicApp.SP().MainCamera end
local function effect(name) return camera().object:GetComponent(name) or camera().object:AddComponent(name) end

-- Each is called with whether it shall be on; those that end by themselves don't ask.
local play = {
    Blur = function(isOn)
        if isOn then effect("CameraBlur"):startDraw(camera()) else effect("CameraBlur"):endDraw() end
    end,
    Motion = function() effect("MotionBlurEffects"):DoStartEffect(8, 0, -8) end,
    Mask = function(isOn)
        if isOn then XCameraLogic.Sp():AddMaskEffect() else XCameraLogic.Sp():RemoveMaskEffect() end
    end,
    Ripple = function() effect("WaterWaveEffect"):DoStartEffect() end,
    Hit = function(_, window) -- the one whose face is shown
        local corner = window.preview.RTT_Camera.object.parent
        local flash = corner:GetComponent("HitRimEffect") or corner:AddComponent("HitRimEffect")
        flash:Init(nil, EXRayMatType.EXRayMatType_None)
        flash:GenerateEffect(1, Color(1, 1, 1, 1), 0.1)
    end,
}

function Pictures:Play(name)
    self.isOn[name] = not self.isOn[name]
    play[name](self.isOn[name], self)
end

function Pictures:ShowOther()
    self.figure = self.figure % #figures + 1
    self.preview:ShowModel(figures[self.figure], self:Find("Preview/Figure"):GetComponent("TextureWidget"))
end

function Pictures:FillLists()
    for _, list in ipairs { "Left", "Right" } do
        for i, item in ipairs { 20101, 20111, 20401, 20201 } do
            local slot = self:Find("Lists/" .. list .. "/Content/" .. i):AddComponent("XActionIcon")
            slot:BindParts()
            slot:SetSpriteByID(item)
            slot:EnableEffect(grades[i], false, true)
            slot:EnableUpEffect(79)
        end
    end
end

function Pictures:Init()
    self:FillLists()
    for name in pairs(play) do
        self:OnClick("Play/" .. name, function() self:Play(name) end)
    end
    self:OnClick("Close", function() SendEvent(EEvent.UI_Destory, Pictures.number) end)
    self:OnClick("Shower/Buttons/Next", function() self.shower:UpdateUIModel(warrior, sword, glow, weaponPlace) end)
    self:OnClick("Shower/Buttons/Clear", function() self.shower:Clear() end)
    self:OnClick("Preview/Buttons/Left", function() self.preview:RotLeft() end)
    self:OnClick("Preview/Buttons/Right", function() self.preview:RotRight() end)
    self:OnClick("Preview/Buttons/Other", function() self:ShowOther() end)
end

function Pictures:Show()
    self.isOn, self.figure = {}, 0
    self.shower = XModelShower()
    self.shower.ModelTexture = self:Find("Shower/Figure"):GetComponent("TextureWidget")
    self.shower:UpdateUIModel(warrior, 0, 0, {})
    self.preview = X3dModelRTT()
    self.preview.CameraSize = 0.95
    self.preview.Position = Vector3(0, 0, 4)
    self.preview.Direction = Vector3(0, 180, 0)
    self:ShowOther()
end

function Pictures:Hide()
    for name, isOn in pairs(self.isOn) do
        if isOn and (name == "Blur" or name == "Mask") then play[name](false) end
    end
    self.shower:Clear()
    self.preview:Destory()
end

UIManager.Window("Strip", 61700, EUIAnchor.eBottom, UI_MODE.UI_MODE_STATIC_NORMAL, UI_MODE.UI_MODE_NOMAL_MAINUI)

local texts = { digging = 617003 }

local function now() return LuaStaticTools.GetSystTickCount() / 1000 end

local begun, lasts
HearEvents({ EEvent.IsShowProgress }, function(_, arguments)
    begun, lasts = arguments[0] and now() or nil, arguments[1]
end)
HearEvents({ EEvent.ToDigMineTip }, function() begun = nil end) -- he has dug it up, or was struck

function Strip:Init()
    self.progress = self:Find("Progress")
    self.bar = self.progress:Find("Bar"):GetComponent("ProgressBar")
    self.progress:Find("Label"):GetComponent("Label").text = Text(texts.digging)
end

function Strip:Update()
    if begun and now() > begun + lasts + 1 then begun = nil end -- the end was told while nobody heard
    self.progress.active = begun ~= nil
    if begun then self.bar.value = (now() - begun) / lasts end
end

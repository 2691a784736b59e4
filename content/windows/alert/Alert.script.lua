UIManager.Box("Alert", 61101)

-- Where the buttons stand and how wide they are, by their number.
local places = { { 0, width = 240 }, { 128, -128, width = 240 }, { 176, 0, -176, width = 164 } }

local waiting -- what to show once the window is there

local function ask(...)
    local arguments = { ... }
    waiting = {
        title = arguments[1], text = arguments[2], answers = { unpack(arguments, 3, #arguments - 1) },
        closesOnTap = arguments[#arguments],
    }
    SendEvent(EEvent.UI_Show, Alert.number)
end

local events = { EEvent.MessageBox_PopOne, EEvent.MessageBox_PopTwo, EEvent.MessageBox_PopThree }
HearEvents(events, function(_, arguments)
    local list = {}
    for i = 0, #arguments - 1 do list[i + 1] = arguments[i] end
    ask(unpack(list))
end)

local function close() SendEvent(EEvent.UI_Hide, Alert.number) end
HearEvents({ EEvent.MessageBox_Close, EEvent.LuaDataClean }, close) -- or the character who was asked has left

function Alert:Init()
    self:OnClick("close-btn", close)
    self:OnClick(self.transform:Find("ground"), function() if self.closesOnTap then close() end end)
end

function Alert:Show()
    local request = waiting
    if not request then return end
    self.closesOnTap = request.closesOnTap
    self:Write("title/Label", request.title)
    self:Write("Text", request.text)
    for i = 1, 3 do
        local answer, button = request.answers[i], self:Find("Answer" .. i)
        button.active = answer ~= nil
        if answer then
            local place, caption = places[#request.answers], button:Find("Label"):GetComponent("Label")
            button.position = Vector3(place[i], -120, 0)
            button:GetComponent("Sprite").width, caption.width = place.width, place.width - 16
            caption.text = answer.Content
            self:OnClick(button, function()
                close()
                if answer.Del then answer.Del(button) end
            end)
        end
    end
end

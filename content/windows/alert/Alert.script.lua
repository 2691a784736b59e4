UIManager.Window("Alert", 61101, EUIAnchor.eCenter)

-- Where the buttons stand and how wide they are, by their number.
local places = { { 0, width = 240 }, { 128, -128, width = 240 }, { 176, 0, -176, width = 164 } }

local waiting -- what to show once the window is there

local function ask(...)
    local arguments = { ... }
    waiting = {
        title = arguments[1], text = arguments[2], answers = { unpack(arguments, 3, #arguments - 1) },
        closesOnTap = arguments[#arguments],
    }
    XEventManager.Sp():SendEvent(EEvent.UI_Show, { 61101 })
end

local events = { EEvent.MessageBox_PopOne, EEvent.MessageBox_PopTwo, EEvent.MessageBox_PopThree }
XEventManager.Sp():AddHandler(function(_, arguments)
    local list = {}
    for i = 0, #arguments - 1 do list[i + 1] = arguments[i] end
    ask(unpack(list))
end, events)
XEventManager.Sp():AddHandler(function()
    XEventManager.Sp():SendEvent(EEvent.UI_Hide, { 61101 })
end, { EEvent.MessageBox_Close, EEvent.LuaDataClean }) -- or the character who was asked has left

function Alert:Close()
    XEventManager.Sp():SendEvent(EEvent.UI_Hide, { 61101 })
end

function Alert:Init()
    TouchListener.Of(self.transform:Find("panel/close-btn")).onClick:Add(function() self:Close() end)
    TouchListener.Of(self.transform:Find("ground")).onClick:Add(function()
        if self.closesOnTap then self:Close() end
    end)
end

function Alert:Show()
    local request = waiting
    if not request then return end
    self.closesOnTap = request.closesOnTap
    local panel = self.transform:Find("panel")
    panel:Find("title/Label"):GetComponent("Label").text = request.title
    panel:Find("Text"):GetComponent("Label").text = request.text
    for i = 1, 3 do
        local answer, button = request.answers[i], panel:Find("Answer" .. i)
        button.active = answer ~= nil
        if answer then
            local place, caption = places[#request.answers], button:Find("Label"):GetComponent("Label")
            button.position = Vector3(place[i], -120, 0)
            button:GetComponent("Sprite").width, caption.width = place.width, place.width - 16
            caption.text = answer.Content
            TouchListener.Of(button).onClick:Clear()
            TouchListener.Of(button).onClick:Add(function()
                self:Close()
                if answer.Del then answer.Del(button) end
            end)
        end
    end
end

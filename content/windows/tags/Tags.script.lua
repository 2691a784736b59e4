UIManager.Window("Tags", 62290, EUIAnchor.eWindows)

-- In a bubble of its own, instead of the last one.
function Tags:Say(name, label, words)
    if self.said[name] then self.said[name]:Destroy() end
    local message = XUtil.Instantiate(self.transform:Find(name), self.transform)
    message.position = self.transform:Find(name).position
    message:Find(label):GetComponent("Label").text = words
    message.active = true
    self.said[name] = message
end

function Tags:Tag(words)
    local text = self.transform:Find("Text"):GetComponent("UIRichText")
    text.text = words
    local parts = self.transform:Find("Text/Parts")
    for i = 0, parts.childCount - 1 do
        local part = parts:Child(i)
        local click = part:GetComponent("UIRichTextClick")
        if click then
            part.name = "Link"
            TouchListener.Of(part).onClick:Add(function()
                local said = {}
                for place = 0, click.paramsNum - 1 do said[place + 1] = click.currentParams[place] end
                self.transform:Find("Answer"):GetComponent("Label").text = table.concat(said, ", ")
            end)
        end
    end
end

function Tags:Init()
    self.said = {}
    self:Say("Other", "OtherMsgLabel", "Well met %14000005 The ferry gives 50% off today, and cake %14000047")
    self:Say("Own", "MyMsgLabel", "Cake %14000002")
    self:Tag("Bring <sprite=gem,32,32> to <labelclick=[E8B45A]Mira[-],Willowford,7>, or <sprite=sword,48,48> to "
        .. "<labelclick=[E8B45A]Tomas[-],Stonehaven,9>. Both of them pay late.")
    TouchListener.Of(self.transform:Find("Show")).onClick:Add(function()
        local words = self.transform:Find("Input"):GetComponent("TextInput").text
        self:Say("Other", "OtherMsgLabel", words)
        self:Say("Own", "MyMsgLabel", words)
        self:Tag(words)
    end)
    TouchListener.Of(self.transform:Find("close-btn")).onClick:Add(function()
        XEventManager.Sp():SendEvent(EEvent.UI_Destory, { 62290 })
    end)
end

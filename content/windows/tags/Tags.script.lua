UIManager.Window("Tags", 62290, EUIAnchor.eWindows)

-- In a bubble of its own, instead of the last one.
function Tags:Say(name, label, words)
    if self.said[name] then self.said[name]:Destroy() end
    local message = XUtil.Instantiate(self:Find(name), self.transform)
    message.position = self:Find(name).position
    message:Find(label):GetComponent("Label").text = words
    message.active = true
    self.said[name] = message
end

function Tags:Tag(words)
    local text = self:Find("Text"):GetComponent("UIRichText")
    text.text = words
    local parts = self:Find("Text/Parts")
    for i = 0, parts.childCount - 1 do
        local part = parts:Child(i)
        local click = part:GetComponent("UIRichTextClick")
        if click then
            part.name = "Link"
            self:OnClick(part, function()
                local said = {}
                for place = 0, click.paramsNum - 1 do said[place + 1] = click.currentParams[place] end
                self:Write("Answer", table.concat(said, ", "))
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
    self:OnClick("Show", function()
        local words = self:Find("Input"):GetComponent("TextInput").text
        self:Say("Other", "OtherMsgLabel", words)
        self:Say("Own", "MyMsgLabel", words)
        self:Tag(words)
    end)
    self:OnClick("close-btn", function() SendEvent(EEvent.UI_Destory, Tags.number) end)
end

UIManager.Window("StorySkip", 5441, EUIAnchor.eWindows)

local skip = 621001

function StorySkip:Init()
    local button = self:Find("Top/Skip")
    button:Find("Label"):GetComponent("Label").text = Text(skip)
    self:OnClick(button, function()
        if self.story then SendEvent(EEvent.Story_Skip, self.story) else SendEvent(EEvent.UI_Destory, 5441) end
    end)
end

function StorySkip:Show(story) self.story = story end

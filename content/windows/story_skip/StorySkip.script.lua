UIManager.Window("StorySkip", EUIPanel.eStorySkip, EUIAnchor.eWindows)

local texts = { skip = 621001 }

function StorySkip:Init()
    local button = self:Find("Top/Skip")
    button:Find("Label"):GetComponent("Label").text = Text(texts.skip)
    self:OnClick(button, function()
        if self.story then SendEvent(EEvent.Story_Skip, self.story) else SendEvent(EEvent.UI_Destory, StorySkip.number) end
    end)
end

function StorySkip:Show(story) self.story = story end

UIManager.Window("StorySkip", 5441, EUIAnchor.eWindows)

local skip = 621001

local function send(event, ...) XEventManager.Sp():SendEvent(event, { ... }) end

function StorySkip:Init()
    local button = self.transform:Find("Top/Skip")
    button:Find("Label"):GetComponent("Label").text = XStringManager.Sp():GetString(skip)
    button:GetComponent("Button").onClick:Add(function()
        if self.story then send(EEvent.Story_Skip, self.story) else send(EEvent.UI_Destory, 5441) end
    end)
end

function StorySkip:Show(story) self.story = story end

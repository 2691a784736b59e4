-- The screen is black at once, so that a jump of the camera can't be seen, and grows light again. A story that waits for
-- the end has it stay black for that time, and goes on while it grows light.
UIManager.Window("StoryFade", EUIPanel.eFadeBlack, EUIAnchor.eWindows)

local dawn = 0.7 -- seconds

local seconds, done = 1, nil
HearEvents({ EEvent.FadeEvent }, function(_, arguments)
    seconds, done = arguments[0], arguments[1]
    SendEvent(EEvent.UI_Show, StoryFade.number)
end)
-- Whoever skips a story needs it in the same frame.
HearEvents({ EEvent.StoryStart }, function() XUIManager.Sp():LuaCreateUIPanel(StoryFade.number, function() end) end)

function StoryFade:Init()
    self.tween = self:Find("Black"):GetComponent("AlphaTween")
    self.tween.onFinished:Add(function() SendEvent(EEvent.UI_Hide, StoryFade.number) end)
    self.tell = function()
        local told = done
        done = nil
        if told then told() end
    end
end

function StoryFade:Show()
    self.this:NewCancelInvoke(self.tell)
    self.tween.delay = done and seconds or 0
    self.tween.duration = done and dawn or seconds
    self.tween:Restart()
    self.tween:Reset()
    if done then self.this:NewInvoke(self.tell, seconds) end
end

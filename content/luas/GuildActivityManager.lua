-- What the guild's window asks of scripts, and what they add to it.
GuildActivityManager = { hasLesson = false }

-- Somebody in the hall could teach the player something.
function GuildActivityManager.isShowSkillRedTip() return GuildActivityManager.hasLesson end

-- The members' page: a button to the player's own place in the guild.
UIManager.pages[6046] = function(page)
    local envelopes = page:Find("redBagBtn")
    if not envelopes then return end
    local button = XUtil.Instantiate(envelopes, page)
    button.name = "myinfo-btn"
    button.position = envelopes.position + Vector3(158, 0, 0)
    button:Find("Label"):GetComponent("Label").text = Text(627032)
    TouchListener.Of(button).onClick:Add(function()
        SendEvent(EEvent.GuildStateChange, EGuildState.MyGuildInfo)
    end)
end

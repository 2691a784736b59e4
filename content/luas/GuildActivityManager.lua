-- What the guild's window asks of scripts, and what they add to it.
local membersPage = 6046
local texts = { myPlace = 627032 }

GuildActivityManager = { hasLesson = false }

-- Somebody in the hall could teach the player something.
function GuildActivityManager.isShowSkillRedTip() return GuildActivityManager.hasLesson end

-- A button to the player's own place in the guild.
UIManager.pages[membersPage] = function(page)
    local envelopes = page:Find("redBagBtn")
    if not envelopes then return end
    local button = XUtil.Instantiate(envelopes, page)
    button.name = "myinfo-btn"
    button.position = envelopes.position + Vector3(158, 0, 0)
    button:Find("Label"):GetComponent("Label").text = Text(texts.myPlace)
    TouchListener.Of(button).onClick:Add(function()
        SendEvent(EEvent.GuildStateChange, EGuildState.MyGuildInfo)
    end)
end

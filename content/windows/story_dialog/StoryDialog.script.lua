UIManager.Window("StoryDialog", EUIPanel.eStoryUI, EUIAnchor.eWindows)

local letter = "[%z\1-\127\194-\244][\128-\191]*" -- of UTF-8
local pause = 0.03                                -- seconds between two that are written one by one

function StoryDialog:Write(part, text) self:Find("Band/" .. part):GetComponent("Label").text = text end

function StoryDialog:Init()
    self.type = function() self:Type() end
    self:OnClick("Band/Back", function() self:GoOn() end)
end

function StoryDialog:Show(id) self:Say(id or 2102) end -- the workbench opens it without a line

function StoryDialog:Say(id)
    local line = Rows("XCfgDialog"):LuaGetConfig(id)
    if not line then return self:Close() end
    local name, words = line.content:match("^([^:]+): (.+)$")
    self.next, self.words, self.shown = line.next, words or line.content, 0
    self:Write("Name", name or "")
    self.letters = {}
    for one in self.words:gmatch(letter) do self.letters[#self.letters + 1] = one end
    if line.typeWriter ~= 1 then self.shown = #self.letters end
    self:Type()
end

function StoryDialog:Type()
    self.this:NewCancelInvoke(self.type)
    self.shown = math.min(self.shown + 1, #self.letters)
    self:Write("Words", table.concat(self.letters, "", 1, self.shown))
    if self.shown < #self.letters then self.this:NewInvoke(self.type, pause) end
end

-- The first tap on a line that is still being written shows all of it.
function StoryDialog:GoOn()
    if self.shown < #self.letters then
        self.shown = #self.letters
        self:Type()
    elseif self.next > 0 then
        self:Say(self.next)
    else
        self:Close()
    end
end

function StoryDialog:Close()
    SendEvent(EEvent.UI_Hide, StoryDialog.number)
    SendEvent(EEvent.StoryUI_Closed)
end

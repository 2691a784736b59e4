-- What scripts add to figures. The client makes one of these for an avatar when it is first told evtLuaFunction, and
-- hands on what comes along: the name of an action, and what that takes.
--
--   avatar:HandleEvent(EAvatarEvent.evtLuaFunction, { "Glow", 24201 })
AvatarLogic = {}
AvatarLogic.__index = AvatarLogic

local actions = {}

function AvatarLogic.new(avatar) return setmetatable({ avatar = avatar }, AvatarLogic) end

function AvatarLogic:HandleEvent(name, ...)
    local act = actions[name]
    if act then act(self, ...) else print("figures don't know how to " .. tostring(name)) end
end

local lasting = 2 -- the kind of effects that stay until they are taken off

-- An aura that follows the figure; the same one again, or none, ends it.
function actions:Glow(effect)
    local last = self.glow
    if last then self.avatar:RemoveEffect(lasting, last, ESkeleton.eBottom) end
    self.glow = effect ~= last and effect or nil
    if self.glow then self.avatar:AddEffect(lasting, self.glow, ESkeleton.eBottom, 0) end
end

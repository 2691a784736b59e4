-- What scripts do with somebody in the scene. The client makes one of these when a script first asks for it, steps it
-- along with him, and ends it when he is gone.
--
--   entity:GetObjectLuaTable():Later(3, function(entity) entity:FlyMonString("Hello") end)
XGameObjectLogic = {}
XGameObjectLogic.__index = XGameObjectLogic

function XGameObjectLogic.new(entity) return setmetatable({ entity = entity, waiting = {} }, XGameObjectLogic) end

-- Does it after so many seconds, unless he has left by then.
function XGameObjectLogic:Later(seconds, act)
    table.insert(self.waiting, { at = LuaStaticTools.GetSystTickCount() + seconds * 1000, act = act })
end

function XGameObjectLogic:Breathe()
    local now = LuaStaticTools.GetSystTickCount()
    for i = #self.waiting, 1, -1 do
        if self.waiting[i].at <= now then table.remove(self.waiting, i).act(self.entity) end
    end
end

function XGameObjectLogic:Destroy() self.waiting = {} end

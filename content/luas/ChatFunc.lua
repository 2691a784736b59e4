-- Links in chat lines that scripts follow. "@GoTo\Scene=2001\X=95\Y=60" has the player walk there.
ChatFunc = {}

local function number(link, key) return tonumber(link:match("\\" .. key .. "=(%d+%.?%d*)")) end

function ChatFunc.CheckChatFunc(link)
    local scene, x, y = number(link, "Scene"), number(link, "X"), number(link, "Y")
    if link:sub(1, 5) ~= "@GoTo" or not (scene and x and y) then return end
    XLogicWorld.Sp().MainPlayer:GoHisOwnWay(Vector3(x, 0, y), scene, PathEndAction())
end

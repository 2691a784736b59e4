-- What all scripts use: events, messages, texts and tables of the client by short names.

-- Tells everybody who hears of that event: SendEvent(EEvent.UI_Show, EUIPanel.eTeamMainUI).
function SendEvent(event, ...) XEventManager.Sp():SendEvent(event, { ... }) end

-- Has `act(event, arguments)` called at each of these events, from now on. Arguments are counted from 0. What concerns a
-- window only while it is there is heard by its own function Hear (UIManager.lua).
function HearEvents(events, act) XEventManager.Sp():AddHandler(act, events) end

-- Asks the server for something, by the names that schema/messages/ gives a message and its fields:
--
--   Request("CTeamInviteJoinTeam", { name = "Ann" })
--
-- Lists are tables of tables. Where a name or a value is wrong, nothing is sent, and the error tells the script's line.
Request = ServerRequest.Send

-- Has `act(message)` called whenever the server says that, from now on. It must be a message that the schema leaves to
-- scripts, and one of them hears it.
local heard = {} -- by system, then by their numbers there
function HearServer(name, act)
    local message = _G[name]
    if not message or not message.Read then
        error(("the server leaves no message %s to scripts"):format(tostring(name)), 2)
    end
    local system, number = message.systemId, message.subType
    if not heard[system] then
        heard[system] = {}
        XNetworkManager.Sp():LuaRegister(system, function(packet, said)
            if heard[system][said] then heard[system][said](packet) end
        end)
    end
    if heard[system][number] then error(("another script hears %s"):format(name), 2) end
    heard[system][number] = function(packet) act(message.Read(packet)) end
end

-- A text of the table GameLang, which a script names at its head; what follows takes the places of {0}, {1} and so on.
function Text(id, ...) return XStringManager.Sp():Format(id, { ... }) end

-- A table of the client: its rows are counted from 0, and LuaGetConfig(id) finds one by its number.
function Rows(name) return XDBConfigManager.Sp():GetConfigManager(name) end

-- Asks the player, with a word on the golden button. Without a tap on it nothing happens, or what `otherwise` does.
function Ask(question, answer, act, otherwise)
    SendEvent(EEvent.MessageBox, function() act() end, otherwise and function() otherwise() end, question, answer)
end

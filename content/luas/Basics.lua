-- What all scripts use: events, texts and tables of the client by short names.

-- Tells everybody who hears of that event: SendEvent(EEvent.UI_Show, 61103).
function SendEvent(event, ...) XEventManager.Sp():SendEvent(event, { ... }) end

-- Has `act(event, arguments)` called at each of these events, from now on. Arguments are counted from 0. What concerns a
-- window only while it is there is heard by its own function Hear (UIManager.lua).
function HearEvents(events, act) XEventManager.Sp():AddHandler(act, events) end

-- A text of the table GameLang; what follows takes the places of {0}, {1} and so on.
function Text(id, ...) return XStringManager.Sp():Format(id, { ... }) end

-- A table of the client: its rows are counted from 0, and LuaGetConfig(id) finds one by its number.
function Rows(name) return XDBConfigManager.Sp():GetConfigManager(name) end

-- Asks the player, with a word on the golden button; nothing happens without a tap on it.
function Ask(question, answer, act) SendEvent(EEvent.MessageBox, function() act() end, nil, question, answer) end

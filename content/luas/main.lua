-- Runs once, before the tables are there and before any window opens.
require "UIManager"
require "AvatarLogic"
require "XGameObjectLogic"
require "QuestManager"
require "XSettingManager"
require "ChatFunc"
require "Transformation"
require "Things"
require "Player"
require "ShenBingUIManager"
require "LuaIconTipManager"
require "GuildActivityManager"
require "HuntTreasure"
require "Escort"
require "Player"
require "ShenBingUIManager"
for _, name in ipairs(require "windows") do require(name) end
XUIManager.Sp():ResetAnchorResolution()

-- The player stands in the world: whoever waits for more than his body, such as his wardrobe and the red dots, begins.
-- Which functions are open depends on his quests.
HearEvents({ EEvent.MainPlayer_EnterGame }, function()
    QuestManager.WhenKnown(function()
        XGuideManager.Sp():ReSetCfgData()
        XEventManager.Sp():QueueEvent(EEvent.Main_Player_Inited, {}) -- all others hear of the former first
    end)
end)

-- Blows, falls and who gets up again.
HearServer("SLogicPlaySound", function(news) XAudioManager.Sp():PlayContinusAudio(news.Id) end)

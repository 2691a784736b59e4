-- The player stands in the world: whoever waits for more than his body, such as his wardrobe and the red dots, begins.
XEventManager.Sp():AddHandler(function()
    XEventManager.Sp():SendEvent(EEvent.Main_Player_Inited, {})
end, { EEvent.MainPlayer_EnterGame })

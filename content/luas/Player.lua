-- The player stands in the world: whoever waits for more than his body, such as his wardrobe and the red dots, begins.
XEventManager.Sp():AddHandler(function()
    XEventManager.Sp():QueueEvent(EEvent.Main_Player_Inited, {}) -- all others hear of the former first
end, { EEvent.MainPlayer_EnterGame })

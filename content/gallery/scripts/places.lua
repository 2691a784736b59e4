places = {}

function places.Open(page)
    local picture = page:Find("View/Picture")
    local view = picture:AddComponent("PlaceView")
    view:ShowIn(picture, picture:Find("Names"))
    local scenes, number = PlaceView.Scenes(), 0

    local function open()
        local scene = scenes[number % #scenes]
        view:Open(scene)
        page:Find("Choice/Name"):GetComponent("Label").text = PlaceView.NameOf(scene)
    end
    open()

    TouchListener.Of(picture).onDrag:Add(function(_, way) view:Drag(way) end)
    page:Find("Choice/Next"):GetComponent("Button").onClick:Add(function()
        number = number + 1
        open()
    end)
    for name, show in pairs { Grid = "ShowGrid", Names = "ShowNames", Spawns = "ShowSpawns" } do
        page:Find("Choice/" .. name):GetComponent("Toggle").onChange:Add(function(_, on) view[show](view, on) end)
    end
    page:Find("Choice/Distance"):GetComponent("Slider").onChange:Add(function(_, value)
        view:SetDistance(1 + value * 6)
    end)
end

figures = {}

function figures.Open(page)
    local place = page:Find("Stage/Figure")
    local figure = Gallery.Add("figures/wanderer", place)
    figure:SetLayerOfAll(place.layer)
    local animation = figure:GetComponent("Animation")

    TouchListener.Of(page:Find("Stage/Turn")).onDrag:Add(function(_, way)
        place.rotation = Vector3(0, place.rotation.y - way.x * 0.6, 0)
    end)

    for _, clip in ipairs { "idle", "walk", "cast" } do
        page:Find("Clips/" .. clip):GetComponent("Button").onClick:Add(function()
            animation:CrossFade(clip, 0.25)
            if clip == "cast" then animation:Queue("idle", 0.3) end
        end)
    end
    page:Find("Clips/Slider"):GetComponent("Slider").onChange:Add(function(_, value)
        for _, clip in ipairs { "idle", "walk", "cast" } do animation:State(clip).speed = value * 2 end
    end)
end

figures = {}

function figures.Open(page)
    local place = page:Find("Stage/Figure")
    local animation = Gallery.Add("gallery/figures/wanderer", place):GetComponent("Animation")
    local rest = "idle" -- what it does when nothing else is asked

    local function go(clip)
        rest = clip
        animation:CrossFade(clip, 0.25)
    end

    TouchListener.Of(page:Find("Stage/Turn")).onDrag:Add(function(_, way)
        place.rotation = Vector3(0, place.rotation.y - way.x * 0.6, 0)
    end)

    -- One finger leads the figure while others tap what they like.
    local stick = page:Find("Stage/Stick")
    local knob = stick:Find("Knob")
    local function lead()
        local point = stick:PointToLocal(Gallery.TouchPoint())
        local length = math.sqrt(point.x ^ 2 + point.y ^ 2)
        local share = math.min(1, 30 / math.max(length, 1))
        knob.position = Vector3(point.x * share, point.y * share, 0)
        if length > 8 then place.rotation = Vector3(0, math.deg(math.atan2(point.x, point.y)), 0) end
    end
    local touch = TouchListener.Of(stick)
    touch.onDrag:Add(lead)
    touch.onPress:Add(function(_, pressed)
        go(pressed and "walk" or "idle")
        if pressed then lead() else knob.position = Vector3(0, 0, 0) end
    end)

    page:Find("Clips/idle"):GetComponent("Button").onClick:Add(function() go("idle") end)
    page:Find("Clips/walk"):GetComponent("Button").onClick:Add(function() go("walk") end)
    page:Find("Clips/cast"):GetComponent("Button").onClick:Add(function()
        animation:CrossFade("cast", 0.25)
        animation:Queue(rest, 0.3)
    end)
    page:Find("Clips/Slider"):GetComponent("Slider").onChange:Add(function(_, value)
        for _, clip in ipairs { "idle", "walk", "cast" } do animation:State(clip).speed = value * 2 end
    end)
end

effects = {}

local passes = {}

-- What glitters inside the view ends at its edge, as everything in it does.
local function cutOff(view)
    local panel = view:GetComponent("Panel")
    local middle, size = panel.clipOffset, panel.clipSize
    local low = view:PointToWorld(Vector3(middle.x - size.x / 2, middle.y - size.y / 2, 0))
    local high = view:PointToWorld(Vector3(middle.x + size.x / 2, middle.y + size.y / 2, 0))
    local material = Gallery.Find("effects/glitter_cut")
    material:SetNumber("_MinX", low.x)
    material:SetNumber("_MinY", low.y)
    material:SetNumber("_MaxX", high.x)
    material:SetNumber("_MaxY", high.y)
end

function effects.Open(page)
    local view = page:Find("Cut/View/Content")
    view:GetComponent("Panel").onClipMove:Add(function() cutOff(view) end)
    cutOff(view)

    -- They change what the camera has drawn, one after the other, while their switch is on.
    local camera = SceneObject.FindActive("Camera")
    for _, name in ipairs { "blur", "ripple", "vignette" } do
        page:Find("Passes/" .. name):GetComponent("Toggle").onChange:Add(function(_, on)
            if not passes[name] then
                passes[name] = camera:AddComponent("MaterialPass")
                passes[name].material = Gallery.Find("effects/" .. name)
            end
            passes[name].enabled = on
        end)
    end

    page:Find("Passes/Burst"):GetComponent("Button").onClick:Add(function()
        local stars = page:Find("Passes/Stars"):GetComponent("ParticleSystem")
        stars:Stop()
        stars:Play()
    end)
end

function effects.Close()
    for _, pass in pairs(passes) do pass.enabled = false end
end

motion = {}

function motion.Open(page)
    local star = page:Find("Springs/Star")
    TouchListener.Of(page:Find("Springs/Field")).onPress:Add(function(_, pressed)
        if pressed then Spring.Begin(star, star.parent:PointToLocal(Gallery.TouchPoint()), 7) end
    end)

    local coin = page:Find("Jump/Coin"):GetComponent("CurveAnimation")
    local start = coin.object.position
    local place = Vector3(start.x, start.y, start.z)
    TouchListener.Of(page:Find("Jump/Chest")).onClick:Add(function()
        coin.enabled = false
        coin.object.position = place
        coin.enabled = true
    end)
end

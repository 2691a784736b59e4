motion = {}

function motion.Open(page)
    local star = page:Find("Springs/Star")
    TouchListener.Of(page:Find("Springs/Field")).onPress:Add(function(_, pressed)
        if pressed then Spring.Begin(star, star.parent:PointToLocal(Gallery.TouchPoint()), 7) end
    end)

    local coin = page:Find("Jump/Coin"):GetComponent("CurveAnimation")
    TouchListener.Of(page:Find("Jump/Chest")).onClick:Add(function() coin:Restart() end)
end

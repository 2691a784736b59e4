-- An arrow on the ground in front of somebody, that points where he is to go. It bobs forwards.
return function(kind)
    return object "Pointer" {
        object "Arrow" {
            position = { 0, 0.06, 1.1 }, scale = 0.9,
            PositionTween { from = { 0, 0.06, 1.1 }, to = { 0, 0.06, 1.35 }, duration = 0.5, style = "PingPong" },
            MeshRenderer { mesh = "effects/parts:pointer", material = "effects/parts:chosen_" .. kind },
        },
    }
end

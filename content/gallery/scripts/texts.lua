texts = {}

function texts.Open(page)
    local link = page:Find("Codes/Link")
    local label = link:GetComponent("Label")
    link:AddComponent("BoxCollider")
    label:FitCollider()
    TouchListener.Of(link).onClick:Add(function()
        local name = label:LinkAt(Gallery.TouchPoint())
        local answer = name == "" and "Beside the link" or "The link says \"" .. name .. "\""
        page:Find("Codes/Answer"):GetComponent("Label").text = answer
    end)
end

bag = {}

local names = {
    sword = "Emberblade", bow = "Silverpine bow", staff = "Staff of evenings", shield = "Star shield",
    helmet = "Old helmet", ring = "Ring of dusk", key = "Rusty key", scroll = "Letter", gem = "Frost gem",
    herb = "Meadow herb", potion_red = "Healing potion", potion_blue = "Mana potion",
}

local function parts(slot)
    return slot:Find("Icon"):GetComponent("Sprite"), slot:Find("Rim"):GetComponent("Sprite"),
        slot:Find("Count"):GetComponent("Label")
end

local function exchange(a, b)
    local iconA, rimA, countA = parts(a)
    local iconB, rimB, countB = parts(b)
    iconA.picture, iconB.picture = iconB.picture, iconA.picture
    local color = Color(rimA.color.r, rimA.color.g, rimA.color.b, rimA.color.a)
    rimA.color, rimB.color = rimB.color, color
    countA.text, countB.text = countB.text, countA.text
end

function bag.Open(page)
    local carried, tip, worn = page:Find("Carried"), page:Find("Tip"), page:Find("Wear/Slots")

    local function follow()
        carried.worldPosition = Gallery.TouchPoint()
    end
    local function count()
        local things = 0
        for i = 0, worn.childCount - 1 do
            if parts(worn:Child(i)).picture ~= "" then things = things + 1 end
        end
        local text = things == 0 and "Nothing yet" or things == 1 and "One thing" or things .. " things"
        page:Find("Wear/Worth"):GetComponent("Label").text = text
    end

    local function connect(slot)
        local touch = TouchListener.Of(slot)
        local icon = parts(slot)
        touch.onDragStart:Add(function()
            if icon.picture == "" then return end
            carried:Find("Icon"):GetComponent("Sprite").picture = icon.picture
            carried:SetActive(true)
            icon.alpha = 0.25
            follow()
        end)
        touch.onDrag:Add(follow)
        touch.onDragEnd:Add(function()
            carried:SetActive(false)
            icon.alpha = 1
        end)
        touch.onDrop:Add(function(_, dropped)
            if dropped ~= slot and dropped:Find("Icon") and parts(dropped).picture ~= "" then
                exchange(slot, dropped)
                count()
            end
        end)
        touch.onTip:Add(function(_, shown)
            tip:SetActive(shown and icon.picture ~= "")
            tip:Find("Text"):GetComponent("Label").text = names[icon.picture] or ""
            tip.worldPosition = slot:PointToWorld(Vector3(0, 84, 0))
        end)
    end
    for _, place in ipairs { page:Find("Bag/Slots"), worn } do
        for i = 0, place.childCount - 1 do connect(place:Child(i)) end
    end

    TouchListener.Of(page:Find("Burn/Fire")).onDrop:Add(function(_, dropped)
        if not dropped:Find("Icon") then return end
        local icon, rim, amount = parts(dropped)
        page:Find("Burn/Ash"):GetComponent("Label").text = (names[icon.picture] or "Nothing") .. " is ash now"
        icon.picture, rim.color, amount.text = "", Color(1, 1, 1, 0), ""
        count()
    end)
end

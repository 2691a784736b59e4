controls = {}

local function label(page, path) return page:Find(path):GetComponent("Label") end

function controls.Open(page)
    local taps = 0
    local buttons = page:Find("Buttons")
    for i = 0, buttons.childCount - 1 do
        local button = buttons:Child(i):GetComponent("Button")
        if button then
            button.onClick:Add(function()
                taps = taps + 1
                label(page, "Buttons/Clicks").text = taps == 1 and "One tap" or taps .. " taps"
            end)
        end
    end

    for _, name in ipairs { "Low", "Medium", "High" } do
        page:Find("Switches/" .. name):GetComponent("Toggle").onChange:Add(function(_, on)
            if on then label(page, "Switches/Quality").text = "Quality: " .. name:lower() end
        end)
    end

    local way = page:Find("Bars/Way"):GetComponent("ProgressBar")
    page:Find("Bars/Volume"):GetComponent("Slider").onChange:Add(function(_, value) way.value = value end)
    local mana = page:Find("Bars/Mana"):GetComponent("ProgressBar")
    page:Find("Bars/Steps"):GetComponent("Slider").onChange:Add(function(_, value) mana.value = value end)

    local name = page:Find("Writing/Name"):GetComponent("TextInput")
    local realm = page:Find("Writing/Realm"):GetComponent("DropDown")
    local function greet()
        local who = name.text == "" and "Nobody has come yet" or name.text .. " of " .. realm:ChosenText()
        label(page, "Writing/Greeting").text = who
    end
    name.onChange:Add(greet)
    realm.onChange:Add(greet)
end

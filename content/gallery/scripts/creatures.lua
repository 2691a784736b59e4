creatures = {}

-- Fills a list with what `nameOf` says for each entry, from 0; a tap on one marks it and calls `choose` with its number.
-- The result shows other entries, so many.
local function connect(holder, nameOf, choose)
    local rows = holder:FindBelow("Rows")
    local list, chosen = rows:GetComponent("RecyclingList"), 0
    local entries = {} -- by the name of the row that shows them
    list.onShowRow:Add(function(row, _, realIndex)
        entries[row.name] = -realIndex
        row:Find("Text"):GetComponent("Label").text = nameOf(-realIndex)
        row:Find("Mark").active = -realIndex == chosen
    end)
    for i = 1, 13 do
        local row = rows:Find("Row" .. i)
        row:GetComponent("Button").onClick:Add(function()
            chosen = entries[row.name]
            list:Refresh()
            choose(chosen)
        end)
    end
    return function(count)
        chosen, list.minIndex, list.maxIndex = 0, 1 - count, 0
        list:Reset()
        list:Refresh()
    end
end

function creatures.Open(page)
    local picture = page:Find("View/Picture")
    local view = picture:AddComponent("FigureView")
    local figures, clips = FigureView.Figures()

    local showClips = connect(page:Find("Clips"), function(i) return clips[i] end, function(i) view:Play(clips[i]) end)
    local function show(i)
        view:Show(figures[i])
        clips = view:Clips()
        if #clips > 0 then view:Play(clips[0]) end
        showClips(#clips)
    end
    connect(page:Find("Models"), function(i) return FigureView.NameOf(figures[i]) end, show)(#figures)
    show(0)

    local function choose(name, models, wear)
        local number, text = 0, page:Find("Things/" .. name .. "/Text"):GetComponent("Label")
        local function go(way)
            number = (number + way) % (#models + 1)
            text.text = number == 0 and "No " .. name:lower() or FigureView.NameOf(models[number - 1])
            wear(view, number == 0 and 0 or models[number - 1])
        end
        page:Find("Things/" .. name .. "/Back"):GetComponent("Button").onClick:Add(function() go(-1) end)
        page:Find("Things/" .. name .. "/Next"):GetComponent("Button").onClick:Add(function() go(1) end)
        go(0)
    end
    choose("Weapon", FigureView.Weapons(), view.Hold)
    choose("Wings", FigureView.Wings(), view.Wear)

    TouchListener.Of(picture).onDrag:Add(function(_, way) view:Turn(-way.x * 0.6) end)
end

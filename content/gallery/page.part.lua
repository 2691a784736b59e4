-- A page of the gallery: a window to the right of the menu, as large as the screen allows. Its cards share the middle 720
-- lines; that is all that small screens have.
local ui = include "ui/parts.part"
local page = {}

-- What the title leaves free of the 720 lines; cards are placed in shares of it.
local area = { left = 252, right = 36, top = 96, bottom = 34 }
local areaHeight = 720 - area.top - area.bottom
local gap = 6

function page.new(name, title, parts)
    local function edge(share, offset) return { target = ref(name), share = share, offset = offset } end
    return object(name) {
        Panel { depth = 1 },
        object "Frame" {
            Sprite {
                atlas = "ui", picture = "window", kind = "Sliced", keepColliderFitted = true,
                leftEdge = edge(0, 212), rightEdge = edge(1, 2), topEdge = edge(1, 2), bottomEdge = edge(0, -2),
            },
            ui.title("Title", { text = title, y = 308 }),
        },
        object "Area" {
            position = { 0, (area.bottom - area.top) / 2 },
            Widget {
                height = areaHeight, leftEdge = edge(0, area.left), rightEdge = edge(1, -area.right),
            },
        },
        unpack(parts),
    }
end

local headingHeight = 40

-- The upper and lower end of a part.
local function ends(part)
    for _, component in ipairs(part.body) do
        local height = component.kind == "component" and component.body.height
        if height then
            if component.body.fit == "GrowFreely" then height = component.body.fontSize end
            local pivot = component.body.pivot and component.body.pivot[2] or 0.5
            return part.body.position[2] + height * (1 - pivot), part.body.position[2] - height * pivot
        end
    end
    return part.body.position[2], part.body.position[2]
end

local function center(parts, middle)
    local high, low = -math.huge, math.huge
    for _, part in ipairs(parts) do
        if part.kind == "object" then
            local top, bottom = ends(part)
            high, low = math.max(high, top), math.min(low, bottom)
        end
    end
    for _, part in ipairs(parts) do
        if part.kind == "object" then part.body.position[2] = part.body.position[2] + middle - (high + low) / 2 end
    end
end

-- A part of the page from one share of its width and height to another, counted from the top left. What it holds has
-- its place from the middle of the card's upper edge; all of it is moved so that it stands in the middle of the room
-- below the heading.
function page.card(name, share, heading, parts)
    local function edge(at, offset) return { target = ref "Area", share = at, offset = offset } end
    local left, top, right, bottom = unpack(share)
    local height = areaHeight * (bottom - top) - (top > 0 and gap or 0) - (bottom < 1 and gap or 0)
    center(parts, -(height + headingHeight) / 2)
    return object(name) {
        Sprite {
            atlas = "ui", picture = "group", kind = "Sliced", depth = 1, pivot = { 0.5, 1 },
            leftEdge = edge(left, left > 0 and gap or 0),
            rightEdge = edge(right, right < 1 and -gap or 0),
            topEdge = edge(1 - top, top > 0 and -gap or 0),
            bottomEdge = edge(1 - bottom, bottom < 1 and gap or 0),
        },
        ui.text("Heading", { text = heading, size = 20, color = ui.color.soft, y = -24 }),
        unpack(parts),
    }
end

return page

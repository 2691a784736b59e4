-- Sheets that a page opens in front of itself, in the middle of the screen, and questions on them:
--
--   local win = include "ui/windows.part"
--   local sheets = include "ui/sheets.part" (win)
--
-- Their parts are placed on the 1280 × 720 by the functions of `win`. `front` is the depth of their panels, above those
-- of the page; 10 suits most.
return function(win, front)
    local ui, sheets = win.ui, {}
    front = front or 10

    -- With the parts that follow. Settings: `x` is where its object stands; `ground` the name of what lies behind the frame
    -- and takes the taps that miss it, or all of them with `open`.
    function sheets.sheet(name, wide, high, settings)
        settings = settings or {}
        local make = win.group(name, settings.x or 640, 360)
        return function(parts)
            return make {
                active = false,
                Panel { depth = front },
                ui.shade(settings.ground or "Behind", 0),
                win.frame("Frame", 626 - wide / 2, 346 - high / 2, wide + 28, high + 28, "window", {
                    depth = 1, touch = not settings.open,
                }),
                unpack(parts),
            }
        end
    end

    function sheets.title(name)
        return win.text(name, 440, 204, 400, 44, "", { size = 30, color = ui.color.accent, align = "Center" })
    end

    -- A question with its ways out. `words` is where the text stands.
    function sheets.question(name, words, parts)
        parts[#parts + 1] = object "content" {
            win.text("Label", 392, words, 496, 120, "", { size = 24, align = "Center", maxLines = 4, markup = false }),
        }
        parts[#parts + 1] = win.sign("close-btn", 846, 196, "close")
        parts[#parts + 1] = win.button("cancel-btn", 392, 454, 240, 68, "")
        parts[#parts + 1] = win.gold("confirm-btn", 648, 454, 240, "")
        return sheets.sheet(name, 560, 360)(parts)
    end

    -- Some lines to read, until a tap anywhere.
    function sheets.help(name, wide, high)
        return sheets.sheet(name, wide, high, { ground = "Touch", open = true }) {
            win.text("Label", 680 - wide / 2, 396 - high / 2, wide - 80, high - 72, "", { size = 24, spacing = { 0, 10 }, maxLines = 12 }),
        }
    end

    return sheets
end

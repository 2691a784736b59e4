-- The announcements on the login screen.
local win = include "ui/windows.part"
local ui = win.ui

local listWidth, listHeight, rowHeight = 208, 480, 64
local textWidth, textHeight = 584, 428

local function corner(x, y) return ScreenAnchor { side = "TopRight", pixelOffset = { x, y } } end

local function at(x, y, width, height)
    local place = win.place(x, y, width, height)
    return { place.x, place.y }
end

return object "NoticeUI" {
    ui.panel "windows",
    ui.round("icon", { icon = "scroll", size = 64, word = "", corner(-56, -92) }),
    ui.round("swicthAccount", { icon = "person", size = 64, word = "", active = false, corner(-56, -92) }),
    object "notice_Btn" {
        active = false,
        Widget { width = listWidth, height = rowHeight, keepColliderFitted = true },
        DragScroll {},
        ui.frame("Back", { picture = "row", width = listWidth, height = rowHeight, depth = 1 }),
        ui.frame("seleBg", { picture = "row_on", width = listWidth, height = rowHeight, depth = 2 }),
        ui.picture("seleEff", { picture = "arrow_right", width = 22, x = listWidth / 2 - 18, depth = 3, color = ui.color.accent }),
        ui.text("notice_Label", {
            text = "", size = 24, x = 16 - listWidth / 2, width = listWidth - 50, height = 40, align = "Left", depth = 4,
        }),
    },
    object "BigUI" {
        active = false,
        ui.panel "announcement",
        win.shade("Ground", -6),
        win.frame("Frame", 186, 46, 908, 628, "window", { depth = -5, touch = true }),
        object "RootWin" { win.text("UIDesc", 224, 76, 600, 48, "", { size = 32, color = ui.color.accent }) },
        win.sign("ExitBtn", 996, 72, "close"),
        win.text("Nothing", 340, 340, 600, 40, "", { align = "Center", color = ui.color.soft }),
        object "ClassList" {
            position = at(224, 148, listWidth, listHeight),
            Panel { depth = 10, clips = true, clipSize = { listWidth, listHeight }, clipSoftness = { 0, 2 } },
            ScrollView { dragsOnlyWhenNeeded = true },
            object "LabelScrollView" {
                position = { 0, (listHeight - rowHeight) / 2 },
                Grid { cellWidth = listWidth, cellHeight = rowHeight + 8, limit = 1 },
            },
        },
        object "Notice" {
            win.text("notice_title", 456, 148, 440, 36, "", { size = 24, color = ui.color.accent }),
            win.text("time", 916, 148, 140, 36, "", { size = 20, color = ui.color.soft, align = "Right" }),
            win.frame("Line", 456, 188, 600, 2, "plain", { color = ui.color.line }),
            ui.frame("Touch", win.place(456, 200, textWidth, textHeight, {
                picture = "plain", color = "FFFFFF00", touch = true, DragScroll { view = ref "content_Scroll" },
            })),
            object "content_Scroll" {
                position = at(456, 200, textWidth, textHeight),
                Panel { depth = 11, clips = true, clipSize = { textWidth, textHeight }, clipSoftness = { 0, 4 } },
                ScrollView { dragsOnlyWhenNeeded = true, verticalBar = ref "slider" },
                object "notice_content" {
                    position = { -textWidth / 2, textHeight / 2 - 4 },
                    Label {
                        text = "", fontSize = 22, color = ui.color.text, width = textWidth, fit = "GrowHeight",
                        alignment = "Left", pivot = { 0, 1 }, spacing = { 0, 6 }, depth = 3, keepColliderFitted = true,
                    },
                    DragScroll {},
                },
            },
            object "slider" {
                position = at(1046, 200, 10, textHeight),
                Sprite {
                    atlas = ui.atlas, picture = "scroll_groove", kind = "Sliced", width = 10, height = textHeight, depth = 2,
                    keepColliderFitted = true,
                },
                ScrollBar { thumb = ref "Thumb", direction = "TopToBottom" },
                ui.frame("Thumb", { picture = "scroll_thumb", width = 10, height = textHeight, depth = 3 }),
            },
        },
    },
}
